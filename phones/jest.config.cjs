// The app as phones run it, on both systems, with stand-ins for what only a device has.
const { resolve } = require('node:path');

const root = resolve(__dirname, '..');

const projectFor = (platform) => {
  const { watchPlugins, snapshotResolver, ...preset } = require(`jest-expo/${platform}/jest-preset.js`);
  return {
    ...preset,
    rootDir: root,
    roots: ['<rootDir>/phones', '<rootDir>/src'],
    testMatch: ['<rootDir>/phones/**/*.test.tsx'],
    testEnvironment: '<rootDir>/phones/environment.cjs',
    setupFiles: [...preset.setupFiles, '<rootDir>/phones/nativeModules.js'],
    moduleNameMapper: {
      ...preset.moduleNameMapper,
      '^@/(.*)$': '<rootDir>/src/$1',
      // Their module files have an ending that the toolkit's setup does not translate.
      '^(d3-shape|d3-path)$': '<rootDir>/node_modules/$1/dist/$1.js',
    },
    transform: {
      ...preset.transform,
      '\\.[jt]sx?$': [
        'babel-jest',
        {
          caller: { name: 'metro', bundler: 'metro', platform, engine: 'hermes' },
          configFile: false,
          presets: ['babel-preset-expo'],
          // The test runner has no import() of its own.
          plugins: ['dynamic-import-node'],
        },
      ],
    },
    // Many packages are written for bundlers; these are not, and large.
    transformIgnorePatterns: [
      '/node_modules/(pako|protobufjs|react|react-test-renderer|scheduler|dayjs|d3-shape|d3-path)/',
    ],
  };
};

module.exports = {
  rootDir: root,
  projects: ['android', 'ios'].map(projectFor),
  // The first run translates the whole toolkit.
  testTimeout: 600_000,
};
