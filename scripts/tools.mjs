// What starting, testing and measuring have in common. Runs before anything is installed: Node alone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { delimiter, dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { limitScripts } from './bundler/limitScripts.mjs';
import { nameCodeAhead } from './bundler/nameCodeAhead.mjs';

export const root = dirname(dirname(fileURLToPath(import.meta.url)));
const at = (...path) => join(root, ...path);

/** The bundler asks the network for news unless told not to. */
const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };

/** Runs a command and gives its exit code and what it printed; `show` also prints it as it comes. */
export const run = (command, args, { show = false, cwd = root, extraEnv = {} } = {}) =>
  new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...env, ...extraEnv },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.on('data', (data) => {
        output += data;
        if (show) process.stdout.write(data);
      });
    }
    child.on('error', (error) => resolve({ code: 1, output: `${output}${error.message}\n` }));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });

export const bin = (name) => at('node_modules', '.bin', name);

const digest = (...parts) => {
  const hash = createHash('sha256');
  for (const part of parts) hash.update(part);
  return hash.digest('hex');
};

/** Installs the packages of the lock file, unless these very ones are there. */
export const ensureInstalled = async () => {
  const marker = at('node_modules', '.installed');
  const wanted = digest(readFileSync(at('package-lock.json')));
  if (existsSync(marker) && readFileSync(marker, 'utf8') === wanted) return;
  console.log('Installing packages…');
  const { code } = await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], { show: true });
  if (code !== 0) {
    console.error('The packages could not be installed; the reason stands above.');
    process.exit(1);
  }
  writeFileSync(marker, wanted);
};

const filesBelow = (path) =>
  readdirSync(path, { withFileTypes: true, recursive: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath ?? entry.path, entry.name))
    .sort();

const buildSources = () => [
  ...filesBelow(at('src')).filter((file) => !/\.test\.tsx?$/.test(file)),
  // The build itself puts the typeface there.
  ...filesBelow(at('public')).filter((file) => !file.includes('nunito-sans')),
  ...filesBelow(at('scripts/bundler')),
  ...['package-lock.json', 'app.json', 'tsconfig.json', 'metro.config.js']
    .map((file) => at(file))
    .filter(existsSync),
];

/** Builds the web app into `folder`, unless it holds a build of these very sources. */
export const ensureWebBuild = async ({ folder = 'dist/web', extraEnv = {} } = {}) => {
  const marker = at(folder, '.sources');
  const settings = Object.entries({ ...process.env, ...extraEnv }).filter(([name]) =>
    name.startsWith('EXPO_PUBLIC_'),
  );
  const files = buildSources();
  const wanted = digest(
    JSON.stringify(settings.sort()),
    ...files.flatMap((file) => [file.slice(root.length), readFileSync(file)]),
  );
  if (existsSync(marker) && readFileSync(marker, 'utf8') === wanted) return { code: 0, output: '' };
  const fresh = `${folder}.new`;
  const result = await run(bin('expo'), ['export', '--platform', 'web', '--output-dir', fresh], { extraEnv });
  if (result.code !== 0) return result;
  try {
    // Needs the installed packages, which this file can't count on.
    const { drawFirstScreen } = await import('./bundler/drawFirstScreen.mjs');
    await drawFirstScreen(at(fresh));
  } catch (error) {
    console.warn(
      'The page begins with the launch screen, because the welcome screen could not be drawn:',
      error,
    );
  }
  try {
    nameCodeAhead(at(fresh));
  } catch (error) {
    return { code: 1, output: `${result.output}\n${error.message}\n` };
  }
  limitScripts(at(fresh));
  writeFileSync(at(fresh, '.sources'), wanted);
  rmSync(at(folder), { recursive: true, force: true });
  mkdirSync(dirname(at(folder)), { recursive: true });
  renameSync(at(fresh), at(folder));
  return result;
};

const onPath = (names) =>
  names
    .flatMap((name) => (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name)))
    .find(existsSync);

export const findChromium = () =>
  process.env.CHROMIUM_PATH ??
  onPath(['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']);

/** The path of a Chromium; installs the system's own where that is allowed, else says what is missing. */
export const ensureChromium = async () => {
  const found = findChromium();
  if (found) return found;
  const isRoot = process.getuid?.() === 0;
  const maySudo = !isRoot && spawnSync('sudo', ['-n', 'true']).status === 0;
  if (isRoot || maySudo) {
    console.log('Installing Chromium…');
    const apt = (...args) => (isRoot ? run('apt-get', args) : run('sudo', ['-n', 'apt-get', ...args]));
    await apt('update');
    const { output } = await apt('install', '-y', '--no-install-recommends', 'chromium');
    const installed = findChromium();
    if (installed) return installed;
    console.error(output);
  }
  console.error('No Chromium was found. Install the package "chromium", or give its path in CHROMIUM_PATH.');
  return undefined;
};
