// npm start: installs what is missing, builds the web app when its sources changed, and serves everything.
import { spawn } from 'node:child_process';
import { bin, ensureInstalled, ensureWebBuild, root } from './tools.mjs';

await ensureInstalled();
console.log('Preparing the app…');
const { code, output } = await ensureWebBuild();
if (code !== 0) {
  console.error(`${output}\nThe app could not be built; the reason stands above.`);
  process.exit(1);
}
const service = spawn(bin('tsx'), ['service/main.ts'], { cwd: root, stdio: 'inherit' });
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => service.kill(signal));
service.on('exit', (exitCode) => process.exit(exitCode ?? 0));
