// The exporter puts all code that two screens share into one file, and loads it before the first screen is
// drawn. Here that file is cut up by who needs what, and each part comes with the first screen that needs it.
const { createHash } = require('node:crypto');

/** Smaller parts stay together, those of the start and of the way in apart: a request costs more than they hold. */
const SMALLEST_PART = 20_000;

/** What a signed-in start loads, whatever it goes on to show. */
const START = /\/src\/(app\/AppWithStore|features\/(inbox\/InboxTab|home\/HomeTab))\w*\.tsx$/;

/** What somebody who isn't signed in waits for next. */
const WAY_IN = /\/src\/features\/signIn\/\w+Screen\.tsx$/;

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
  return new Map(paths.map((path, index) => [path, texts[index].replace(/^\/\/# .*$/gm, '').trimEnd()]));
};

const cut = (shared, needs, idOf) => {
  const parts = new Map();
  for (const [path, text] of readModules(shared, idOf)) {
    const users = [...needs].flatMap(([target, needed]) => (needed.has(path) ? [idOf(target)] : []));
    const key = users.join();
    parts.set(key, [...(parts.get(key) ?? []), { path, text }]);
  }
  const isLarge = (part) => part.reduce((size, { text }) => size + text.length, 0) >= SMALLEST_PART;
  const all = [...parts.values()];
  const lumps = [START, WAY_IN].map(
    (targets) => new Set([...needs].flatMap(([target, needed]) => (targets.test(target) ? [...needed] : []))),
  );
  const lumpOf = ({ path }) => lumps.findIndex((lump) => lump.has(path));
  const small = all.filter((part) => !isLarge(part)).flat();
  const kept = [
    ...all.filter(isLarge),
    ...[...lumps.keys(), -1].map((lump) => small.filter((module) => lumpOf(module) === lump)),
  ];
  return kept
    .filter((part) => part.length > 0)
    .map((part) => {
      const source = part.map(({ text }) => text).join('\n');
      const modulePaths = part.map(({ path }) => path);
      const metadata = { ...shared.metadata, isAsync: true, modulePaths };
      return { ...shared, filename: rename(shared.filename, source), source, metadata };
    });
};

const arrange = (artifacts, modules, idOf) => {
  const shared = artifacts.find(({ type, filename }) => type === 'js' && /__common-\w+\.js$/.test(filename));
  const runtime = artifacts.find(
    ({ type, filename }) => type === 'js' && /__expo-metro-runtime-/.test(filename),
  );
  if (!shared || !runtime) return artifacts;

  const needs = new Map([...importedLater(modules)].map((path) => [path, neededBy(path, modules)]));
  // A source map fits only the file that it was made for.
  const hasMap = artifacts.some(({ filename }) => filename === `${shared.filename}.map`);
  const parts = hasMap
    ? [{ ...shared, metadata: { ...shared.metadata, isAsync: true } }]
    : cut(shared, needs, idOf);

  const others = artifacts.filter((artifact) => artifact !== shared && artifact !== runtime);
  const fileOf = new Map(
    [...others, ...parts]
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
  return [start, ...others, ...parts].map((artifact) => ({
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
