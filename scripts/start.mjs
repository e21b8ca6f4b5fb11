// npm start: installs what is missing, builds the web app when its sources changed, and serves everything.
import { ensureInstalled, ensureWebBuild, root } from './tools.mjs';

await ensureInstalled();
console.log('Preparing the app…');
const { code, output } = await ensureWebBuild();
if (code !== 0) {
  console.error(`${output}\nThe app could not be built; the reason stands above.`);
  process.exit(1);
}
process.chdir(root);
const { require } = await import('tsx/cjs/api');
require('../service/start.ts', import.meta.url);
