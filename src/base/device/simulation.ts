// Imported before everything else, so that the simulated device misses nothing of the app's start.
// The bundler leaves the whole branch out of production builds.
if (process.env.EXPO_PUBLIC_ENV !== 'prod') {
  (require('./simulator') as typeof import('./simulator')).installSimulator();
}
