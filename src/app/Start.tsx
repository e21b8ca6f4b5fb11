export { AppWithStore as Start } from './AppWithStore';
