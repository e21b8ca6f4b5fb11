// What `import()` becomes in the built app: it also fetches the shared files that the wanted module needs.
const importModule = require('expo/internal/async-require-module');

const load = async (id, paths, name) => {
  const files = globalThis.__FILES_OF_MODULE__?.[id] ?? [];
  await Promise.all(files.map((file) => globalThis.__loadBundleAsync(file)));
  return importModule(id, paths, name);
};

module.exports = Object.assign(load, importModule);
