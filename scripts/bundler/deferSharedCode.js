// The exporter puts all code that two screens share into one file, and loads it before the first screen is
// drawn. Here that file is cut up by who needs what, and each part comes with the first screen that needs it.
const { createHash } = require('node:crypto');

/** Smaller parts stay together: a request costs more than they hold. */
const SMALLEST_PART = 20_000;

/** What a start waits for comes in one file for each of these, and with nothing that other screens need. */
const LUMPS = {
  form: /\/src\/app\/cover\/SignInCover\.web\.tsx$/,
  app: /\/src\/app\/AppWithStore\.tsx$/,
  tabs: /\/src\/features\/(inbox\/TabInbox|home\/TabHome)Screen\.tsx$/,
  wayIn: /\/src\/features\/signIn\/(SignIn|SignUp|VerificationCode)Screen\.tsx$/,
  workflows: /\/src\/app\/laterWatchers\.ts$/,
};

/** Much larger than the rest of the way in, of which other screens use a little. */
const PHONE_RULES = /\/libphonenumber-js\/|\/inputs\/(typePhoneNumber|phoneNumbers)\.ts$/;

/**
 * Has the browser compile a file beside the page's own work, and keep all of it compiled for the next visit. Otherwise
 * every start compiles each function as it is first called, which is a third of its time.
 */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad\n';

const hash = (text) => createHash('md5').update(text).digest('hex');
const rename = (filename, text) => filename.replace(/[0-9a-f]{32}/, hash(text));

/** Everything that has to be there before the module can run, itself included. */
const neededBy = (path, modules, found = new Set()) => {
  if (found.has(path) || !modules.has(path)) return found;
  found.add(path);
  for (const { absolutePath, data } of modules.get(path).dependencies.values()) {
    if (absolutePath && !data.data.asyncType) neededBy(absolutePath, modules, found);
  }
  return found;
};

const importedLater = (modules) =>
  new Set(
    [...modules.values()].flatMap(({ dependencies }) =>
      [...dependencies.values()]
        .filter(({ absolutePath, data }) => absolutePath && data.data.asyncType === 'async')
        .map(({ absolutePath }) => absolutePath),
    ),
  );

/** The text of each module in a file; they stand in the order of their numbers. */
const readModules = ({ source, metadata }, idOf) => {
  const texts = source.split(/^(?=__d\()/m);
  const paths = metadata.modulePaths.toSorted((a, b) => idOf(a) - idOf(b));
  if (texts.length !== paths.length) throw new Error('The shared code is not one definition per module.');
  return paths.map((path, index) => ({ path, text: texts[index].replace(/^\/\/# .*$/gm, '').trimEnd() }));
};

/** Tells the lump of a module, if it has one. What two of them need comes with the app. */
const findLumps = (needs) => {
  const lumps = Object.entries(LUMPS).map(([name, targets]) => [
    name,
    new Set([...needs].flatMap(([target, needed]) => (targets.test(target) ? [...needed] : []))),
  ]);
  return (path) => {
    const names = lumps.flatMap(([name, paths]) => (paths.has(path) ? [name] : []));
    // There before the app, which has use for it, too.
    if (names.includes('form')) return 'form';
    if (names.length > 0 && PHONE_RULES.test(path)) return 'phoneRules';
    const name = names.length > 1 ? 'app' : names[0];
    // In two halves, which a browser compiles side by side.
    return name === 'app' && path.includes('/node_modules/') ? 'libraries' : name;
  };
};

const groupBy = (modules, keyOf) => {
  const groups = new Map();
  for (const module of modules) {
    const key = keyOf(module);
    groups.set(key, [...(groups.get(key) ?? []), module]);
  }
  return groups;
};

const compileFirstAtOnce = (file) => {
  if (file.type !== 'js' || file.metadata.isAsync) return file;
  const source = COMPILE_AT_ONCE + file.source;
  return { ...file, filename: rename(file.filename, source), source };
};

const cut = (shared, artifacts, needs, idOf) => {
  const lumpOf = findLumps(needs);
  const usersOf = ({ path }) =>
    [...needs].flatMap(([target, needed]) => (needed.has(path) ? [idOf(target)] : [])).join();
  const isLarge = (part) => part.reduce((size, { text }) => size + text.length, 0) >= SMALLEST_PART;
  const toFile = (name, part) => {
    const source = (name === 'common' ? '' : COMPILE_AT_ONCE) + part.map(({ text }) => text).join('\n');
    const metadata = { ...shared.metadata, isAsync: true, modulePaths: part.map(({ path }) => path) };
    const filename = rename(shared.filename.replace('__common', `__${name}`), source);
    return { ...shared, filename, source, metadata };
  };

  const absorbed = artifacts.filter(
    (file) => file === shared || (file.metadata.isAsync && file.metadata.modulePaths.every(lumpOf)),
  );
  const modules = absorbed.flatMap((file) => readModules(file, idOf));
  const lumps = groupBy(modules, ({ path }) => lumpOf(path));
  for (const name of Object.keys(LUMPS)) {
    if (!lumps.has(name)) throw new Error(`No module belongs to the lump "${name}": starts would be slow.`);
  }
  const rest = [...groupBy(lumps.get(undefined) ?? [], usersOf).values()];
  const parts = [
    ...[...lumps].filter(([name]) => name),
    ...rest.filter(isLarge).map((part) => ['common', part]),
    ['common', rest.filter((part) => !isLarge(part)).flat()],
  ];
  return [
    ...artifacts.filter((file) => !absorbed.includes(file)).map(compileFirstAtOnce),
    ...parts.filter(([, part]) => part.length > 0).map(([name, part]) => toFile(name, part)),
  ];
};

const arrange = (artifacts, modules, idOf) => {
  const shared = artifacts.find(({ type, filename }) => type === 'js' && /__common-\w+\.js$/.test(filename));
  const runtime = artifacts.find(
    ({ type, filename }) => type === 'js' && /__expo-metro-runtime-/.test(filename),
  );
  if (!shared || !runtime) {
    throw new Error(
      `The exporter no longer writes ${shared ? '__expo-metro-runtime-….js' : '__common-….js'}, by whose name the code of a start is found.`,
    );
  }

  const needs = new Map([...importedLater(modules)].map((path) => [path, neededBy(path, modules)]));
  // A source map fits only the file that it was made for.
  const hasMap = artifacts.some(({ filename }) => filename === `${shared.filename}.map`);
  const others = artifacts.filter((artifact) => artifact !== runtime);
  const parts = hasMap
    ? others.map((file) =>
        file === shared ? { ...file, metadata: { ...file.metadata, isAsync: true } } : file,
      )
    : cut(shared, others, needs, idOf);

  const fileOf = new Map(
    parts
      .filter(({ metadata }) => metadata.isAsync)
      .flatMap(({ filename, metadata }) => metadata.modulePaths.map((path) => [path, `/${filename}`])),
  );
  const files = [...new Set(fileOf.values())];
  const filesOfModule = Object.fromEntries(
    [...needs].map(([target, needed]) => [
      idOf(target),
      [...new Set([...needed].map((path) => fileOf.get(path)).filter(Boolean))].map((file) =>
        files.indexOf(file),
      ),
    ]),
  );
  const table = JSON.stringify({ files, filesOfModule });
  const source = `${runtime.source}\nglobalThis.__SHARED_CODE__=${table};`;
  const start = { ...runtime, filename: rename(runtime.filename, source), source };

  const require = (filename) => (filename === runtime.filename ? start.filename : filename);
  return [start, ...parts].map((artifact) => ({
    ...artifact,
    metadata: {
      ...artifact.metadata,
      requires: artifact.metadata.requires?.filter((name) => name !== shared.filename).map(require),
    },
  }));
};

const deferSharedCode = (config) => {
  const { serializer, transformer } = config;
  const serialize = serializer.customSerializer;
  const serializeInParts = async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options);
    const { platform } = graph.transformOptions;
    if (platform !== 'web' || !output?.artifacts) return output;
    const idOf = (path) => options.createModuleId(path, { platform, environment: 'client' });
    return { ...output, artifacts: arrange(output.artifacts, graph.dependencies, idOf) };
  };
  serializer.customSerializer = Object.assign(serializeInParts, serialize);
  transformer.asyncRequireModulePath = require.resolve('./importWithSharedCode.js');
  return config;
};

module.exports = { deferSharedCode };
