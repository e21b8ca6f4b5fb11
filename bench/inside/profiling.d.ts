/** The renderer of released apps that also tells what was drawn. */
declare module 'react-dom/profiling' {
  export { flushSync } from 'react-dom';
  export { createRoot } from 'react-dom/client';
}
