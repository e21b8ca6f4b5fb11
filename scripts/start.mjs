// npm start: installs what is missing, builds the web app when its sources changed, and serves everything.
import { root } from './tools.mjs';

await import('./build.mjs');
process.chdir(root);
const { require } = await import('tsx/cjs/api');
require('../service/start.ts', import.meta.url);
