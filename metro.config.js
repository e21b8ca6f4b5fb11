const { getDefaultConfig } = require('expo/metro-config');
const { deferSharedCode } = require('./scripts/bundler/deferSharedCode.js');

module.exports = deferSharedCode(getDefaultConfig(__dirname));
