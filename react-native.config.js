module.exports = {
  // Only Android has what it reads; on iOS it would be a library without sources.
  dependencies: { 'react-native-otp-verify': { platforms: { ios: null } } },
};
