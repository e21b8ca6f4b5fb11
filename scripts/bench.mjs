// npm run bench [GROUP…]: how fast the app is, as ratios from one run. Ends with 1 when a figure misses its limit.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { bin, ensureChromium, ensureInstalled, ensureWebBuild, root, run } from './tools.mjs';

await ensureInstalled();
const chromium = await ensureChromium();
if (!chromium) process.exit(1);

/** The pages of the measurements are small apps of their own, built by the same exporter. */
const buildPage = async (name) => {
  const folder = join(root, 'dist', 'bench', name);
  rmSync(folder, { recursive: true, force: true });
  return run(bin('expo'), ['export', '--platform', 'web', '--output-dir', folder], {
    cwd: join(root, 'bench', name),
    extraEnv: { EXPO_OVERRIDE_METRO_CONFIG: join(root, 'bench', 'metro.config.js') },
  });
};

console.log('Building…');
for (const build of [ensureWebBuild, () => buildPage('empty'), () => buildPage('inside')]) {
  const { code, output } = await build();
  if (code === 0) continue;
  console.error(output);
  process.exit(1);
}

const { code } = await run(bin('tsx'), ['bench/run.ts', ...process.argv.slice(2)], {
  show: true,
  extraEnv: { CHROMIUM_PATH: chromium },
});
process.exitCode = code;
