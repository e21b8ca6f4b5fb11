// npm test: everything that must hold before a change lands. Its last line counts all of it.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { bin, ensureChromium, ensureInstalled, ensureWebBuild, root, run } from './tools.mjs';

await ensureInstalled();
const chromium = await ensureChromium();

const results = join(root, 'dist', 'results');
rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

const total = { passed: 0, failed: 0 };
const tally = (name, passed, failed, output) => {
  total.passed += passed;
  total.failed += failed;
  console.log(`${failed === 0 ? '✓' : '✗'} ${name}: ${passed} passed, ${failed} failed`);
  if (failed > 0) console.log(output);
};

const check = async (name, work) => {
  const { code, output } = await work();
  tally(name, code === 0 ? 1 : 0, code === 0 ? 0 : 1, output);
  return code === 0;
};

/** A suite counts test by test; one that ends without a report, or without a single test, has failed. */
const suite = async (name, args, extraEnv) => {
  const report = join(results, `${name.replaceAll(' ', '-')}.json`);
  const { code, output } = await run(
    bin('vitest'),
    ['run', ...args, '--reporter=default', '--reporter=json', `--outputFile.json=${report}`],
    { extraEnv },
  );
  let [passed, failed] = [0, 0];
  try {
    ({ numPassedTests: passed, numFailedTests: failed } = JSON.parse(readFileSync(report, 'utf8')));
  } catch {}
  if (failed === 0 && (code !== 0 || passed === 0)) failed = 1;
  tally(name, passed, failed, output);
};

const expoExport = (platform) => () =>
  run(bin('expo'), ['export', '--platform', platform, '--output-dir', `dist/${platform}`]);

await Promise.all([
  check('types', () => run(bin('tsc'), ['--noEmit'])),
  check('lint', () => run('npm', ['run', '--silent', 'lint'])),
  suite('unit tests', []),
]);
const built = await check('web bundle', () => ensureWebBuild());
await check('Android bundle', expoExport('android'));
await check('iOS bundle', expoExport('ios'));
if (!chromium || !built) tally('journeys', 0, 1, 'The journeys need Chromium and the web bundle.');
else await suite('journeys', ['--config', 'journeys/vitest.config.mts'], { CHROMIUM_PATH: chromium });

console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed === 0 ? 0 : 1;
