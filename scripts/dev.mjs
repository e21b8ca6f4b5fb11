// npm run dev: the app, which reloads as its files change, and the local service on the next port.
import { spawn } from 'node:child_process';
import { bin, ensureInstalled, root } from './tools.mjs';

await ensureInstalled();
const port = Number(process.env.PORT || 4010);
/** The bundler listens to the keyboard; nothing else may, or it would miss half of what is typed. */
const start = (command, args, env, keyboard = 'ignore') =>
  spawn(bin(command), args, {
    cwd: root,
    stdio: [keyboard, 'inherit', 'inherit'],
    env: { ...process.env, ...env },
  });

const children = [
  start('tsx', ['watch', '--clear-screen=false', 'service/start.ts'], {
    PORT: port + 1,
    APP_URL: `http://localhost:${port}`,
  }),
  start(
    'expo',
    ['start', '--localhost', '--port', port],
    {
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      // Else it fetches a debugger of its own, and announces itself in the local network.
      EXPO_UNSTABLE_HEADLESS: '1',
      EXPO_PUBLIC_ROOT_URL: `http://127.0.0.1:${port + 1}`,
    },
    'inherit',
  ),
];
const stop = () => {
  for (const child of children) child.kill();
};
process.on('SIGTERM', stop);
// A terminal interrupts the children itself, and their end is the end of this.
process.on('SIGINT', () => {});
for (const child of children) child.on('exit', stop);
