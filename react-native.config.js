module.exports = {
  // The package reads OTPs in text messages on Android only. On iOS it would be a library without source files.
  dependencies: { 'react-native-otp-verify': { platforms: { ios: null } } },
};
