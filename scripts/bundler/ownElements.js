// In browsers the toolkit's two most frequent elements are our own, lighter ones, also inside the toolkit and libraries.
const { join } = require('node:path');

const REPLACED = /\/react-native-web\/dist\/exports\/(View|Text)\/index\.js$/;

/** The path of our own element for that of the toolkit's, if there is one. */
const ownElement = (root, path) => {
  const [, name] = path?.replaceAll('\\', '/').match(REPLACED) ?? [];
  return name && join(root, 'src', 'ui', 'toolkit', `${name}.tsx`);
};

const takeOwnElements = (config, root) => {
  const { resolver } = config;
  const resolve = resolver.resolveRequest;
  resolver.resolveRequest = (context, name, platform) => {
    const resolution = (resolve ?? context.resolveRequest)(context, name, platform);
    const filePath = platform === 'web' && ownElement(root, resolution.filePath);
    return filePath ? { ...resolution, filePath } : resolution;
  };
  return config;
};

module.exports = { ownElement, takeOwnElements };
