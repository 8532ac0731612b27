module.exports = (api) => {
  api.cache(true);
  return {
    // The React compiler stays off: it would keep the first result of calls that read the
    // app context, remote configuration or the clock while a component draws.
    presets: [['babel-preset-expo', { 'react-compiler': false }]],
  };
};
