// npm run dev: the local service, and beside it the bundler, which reloads the app as its files change.
import { spawn } from 'node:child_process';
import { bin, ensureInstalled, root } from './tools.mjs';

await ensureInstalled();
const port = process.env.PORT ?? '4010';
const origin = `http://127.0.0.1:${port}`;
const start = (command, args, env) =>
  spawn(bin(command), args, { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } });

const children = [
  start('tsx', ['watch', 'service/main.ts'], { PORT: port }),
  start('expo', ['start', '--web'], {
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_PUBLIC_ROOT_URL: origin,
  }),
];
const stop = () => {
  for (const child of children) child.kill();
};
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
for (const child of children) child.on('exit', stop);
