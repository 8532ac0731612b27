const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The stand-in for the servers, the journeys and tests are no part of the app.
const root = __dirname.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [
  new RegExp(`^${root}/(dist|journeys|local-shop|scripts|android|ios|\\.cache)/`),
  new RegExp(`^${root}/src/.*\\.test\\.tsx?$`),
];

module.exports = config;
