import { resolve } from 'node:path';
import { defineConfig } from 'vitest/config';
import { PATIENCE } from '../scripts/patience.mts';

const root = resolve(import.meta.dirname, '..');

export default defineConfig({
  root,
  define: { __DEV__: 'true', 'process.env.EXPO_OS': '"web"' },
  resolve: {
    alias: [
      { find: /^@\//, replacement: `${resolve(root, 'src')}/` },
      { find: /^react-native$/, replacement: 'react-native-web' },
    ],
  },
  test: {
    globals: true,
    environment: 'node',
    include: ['journeys/**/*.test.ts'],
    setupFiles: ['scripts/patient-waits.ts'],
    // Each single step has half a minute; the longest journeys need this much on a busy machine.
    testTimeout: 120_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: PATIENCE } },
    // Each file has a browser and a service of its own; more of them at once only slow each other down.
    maxWorkers: 4,
  },
});
