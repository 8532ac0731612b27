const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
config.resolver.blockList = [/\/(dist|journeys|local-shop|android|ios|\.cache)\/.*/, /.*\.test\.tsx?$/];

module.exports = config;
