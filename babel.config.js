module.exports = (api) => {
  api.cache(true);
  return {
    // Keep the React Compiler off: it would cache the first result of calls that read the app context, remote
    // configuration or the clock during render.
    presets: [['babel-preset-expo', { 'react-compiler': false }]],
  };
};
