// What `import()` becomes in the built app: it also fetches the shared files that the wanted module needs.
const importModule = require('expo/internal/async-require-module');

/** In ms, and twice as long each further time: a slow line must not have to carry everything twice. */
const PATIENCE = 20_000;

/**
 * A request that hangs is no failure: nobody would ask again, and what needs the file would stay away for good.
 * The address changes, as browsers let a second request for the same one wait for the first.
 */
const patiently = (fetchFile) => {
  const load = (path, number) => {
    let timer;
    const again = new Promise((resolve, reject) => {
      timer = setTimeout(() => load(path, number + 1).then(resolve, reject), PATIENCE * 2 ** number);
    });
    return Promise.race([fetchFile(number ? `${path}?${number}` : path), again]).finally(() =>
      clearTimeout(timer),
    );
  };
  // What came at the second try must not be waited for again by the next who needs it.
  const loads = new Map();
  return (path) => {
    if (!loads.has(path)) loads.set(path, load(path, 0));
    return loads.get(path).catch((error) => {
      loads.delete(path);
      throw error;
    });
  };
};

let isPatient = false;

const load = async (id, paths, name) => {
  if (!isPatient && globalThis.__loadBundleAsync && process.env.NODE_ENV === 'production') {
    isPatient = true;
    globalThis.__loadBundleAsync = patiently(globalThis.__loadBundleAsync);
  }
  const { files, filesOfModule } = globalThis.__SHARED_CODE__ ?? { filesOfModule: {} };
  const wanted = filesOfModule[id] ?? [];
  await Promise.all(wanted.map((index) => globalThis.__loadBundleAsync(files[index])));
  return importModule(id, paths, name);
};

module.exports = Object.assign(load, importModule);
