// What `import()` becomes in the built app: it also fetches the shared files that the wanted module needs.
const importModule = require('expo/internal/async-require-module');

const load = async (id, paths, name) => {
  const { files, filesOfModule } = globalThis.__SHARED_CODE__ ?? { filesOfModule: {} };
  const wanted = filesOfModule[id] ?? [];
  await Promise.all(wanted.map((index) => globalThis.__loadBundleAsync(files[index])));
  return importModule(id, paths, name);
};

module.exports = Object.assign(load, importModule);
