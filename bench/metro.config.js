// For the pages of the measurements, which stand in folders of their own and use the app's code.
const { resolve } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const root = resolve(__dirname, '..');
const config = getDefaultConfig(process.cwd());
config.watchFolders = [root];
config.resolver.resolveRequest = (context, name, platform) =>
  context.resolveRequest(context, name.replace(/^@\//, `${root}/src/`), platform);
module.exports = config;
