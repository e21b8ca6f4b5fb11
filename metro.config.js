const { getDefaultConfig } = require('expo/metro-config');
const { checkSettings } = require('./scripts/bundler/checkSettings.js');
const { copyTypeface } = require('./scripts/bundler/copyTypeface.js');
const { deferSharedCode } = require('./scripts/bundler/deferSharedCode.js');

checkSettings(process.env);
copyTypeface(__dirname);

const config = getDefaultConfig(__dirname);

// The settings of a build are written into its code, so code kept from a build with others must not be used again.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([config.cacheVersion, settings.sort()]);

module.exports = deferSharedCode(config);
