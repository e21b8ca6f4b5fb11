// npm run build: the web app for a host of one's own, in dist/web.
import { ensureInstalled, ensureWebBuild } from './tools.mjs';

await ensureInstalled();
console.log('Preparing the app…');
const { code, output } = await ensureWebBuild();
if (code !== 0) {
  console.error(`${output}\nThe app could not be built; the reason stands above.`);
  process.exit(1);
}
