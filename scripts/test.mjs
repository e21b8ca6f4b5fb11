// npm test: everything that must hold before a change lands. Its last line counts all of it.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { checkPhoneProjects } from './phones.mjs';
import { bin, ensureChromium, ensureInstalled, ensureWebBuild, root, run } from './tools.mjs';

const total = { passed: 0, failed: 0 };
// Runs however the process ends. If the installation exits with 1 before anything was tallied, the
// last line reads "0 passed, 1 failed".
process.on('exit', (code) => {
  // What breaks off by itself, such as the installation, has not been counted.
  if (code !== 0 && total.failed === 0) total.failed = 1;
  console.log(`${total.passed} passed, ${total.failed} failed`);
});

await ensureInstalled();
const chromium = await ensureChromium();

const results = join(root, 'dist', 'results');
// A report left by an earlier run would otherwise be counted for a suite that ends before it
// writes its own.
rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

const measure = async (work) => {
  const start = Date.now();
  return { ...(await work()), seconds: Math.round((Date.now() - start) / 1000) };
};

const tally = (name, passed, failed, { output, seconds }) => {
  total.passed += passed;
  total.failed += failed;
  // Sets the code without exiting, so the checks that remain still run and are counted.
  process.exitCode = total.failed === 0 ? 0 : 1;
  console.log(`${failed === 0 ? '✓' : '✗'} ${name}: ${passed} passed, ${failed} failed (${seconds} s)`);
  if (failed > 0) console.log(output);
};

const check = async (name, work) => {
  const outcome = await measure(work);
  const hasPassed = outcome.code === 0;
  tally(name, hasPassed ? 1 : 0, hasPassed ? 0 : 1, outcome);
  return hasPassed;
};

/**
 * Takes the arguments now and the report's path later, from `suite`. The default reporter fills
 * the output shown on failure, the JSON file gives the counts.
 */
const vitest = (args, extraEnv) => (report) => {
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`];
  return run(bin('vitest'), ['run', ...args, ...reporters], { extraEnv });
};
const phones = (report) => run('npm', ['run', 'phones', '--', '--json', `--outputFile=${report}`]);

/** A suite counts test by test; one that ends without a report, or without a single test, has failed. */
const suite = async (name, work) => {
  const report = join(results, `${name.replaceAll(' ', '-')}.json`);
  const outcome = await measure(() => work(report));
  let [passed, failed] = [0, 0];
  try {
    ({ numPassedTests: passed, numFailedTests: failed } = JSON.parse(readFileSync(report, 'utf8')));
  } catch {}
  // With no readable report both counts are still 0, which becomes one failure. A run with 12
  // passed and none failed that exits with 1 gives "12 passed, 1 failed".
  if (failed === 0 && (outcome.code !== 0 || passed === 0)) failed = 1;
  tally(name, passed, failed, outcome);
};

/**
 * Gives back a function, so that the export begins only when `check` calls it and its seconds are
 * its own.
 */
const expoExport = (platform) => () =>
  run(bin('expo'), ['export', '--platform', platform, '--output-dir', `dist/${platform}`]);

const checkCode = async () => {
  await check('types', () => run(bin('tsc'), ['--noEmit']));
  await check('lint', () => run('npm', ['run', '--silent', 'lint']));
  await suite('unit tests', vitest([]));
};
/**
 * One after the other; only the web bundle's result is handed on, since the journeys depend on it.
 */
const checkBundles = async () => {
  const isBuilt = await check('web bundle', () => ensureWebBuild());
  await check('Android bundle', expoExport('android'));
  await check('iOS bundle', expoExport('ios'));
  await check('phone projects', checkPhoneProjects);
  await suite('phones', phones);
  return isBuilt;
};

/**
 * Both groups run side by side, so their lines may mix and the seconds of each include the load of
 * the other.
 */
const [isBuilt] = await Promise.all([checkBundles(), checkCode()]);
// The journeys come alone: they follow what people see in time.
if (chromium && isBuilt)
  await suite('journeys', vitest(['--config', 'journeys/vitest.config.mts'], { CHROMIUM_PATH: chromium }));
else tally('journeys', 0, 1, { output: 'The journeys need Chromium and the web bundle.', seconds: 0 });
