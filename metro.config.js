const http = require('node:http');

const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Browser builds contain the app config in a module. Without this key, Metro would reuse a cached module
// with old settings and an old version number.
config.cacheVersion = JSON.stringify(getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true }).exp);

// The mock server, the scripts and the tests are not part of the app.
const root = __dirname.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [
  new RegExp(`^${root}/(dist|journeys|local-shop|scripts|android|ios|\\.cache)/`),
  new RegExp(`^${root}/src/.*\\.test\\.tsx?$`),
];

// Run each module when it is first used, not at launch, because the first screen doesn't need all modules.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...request) => {
  const options = await getTransformOptions(...request);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

/**
 * Forwards requests for the API, images and payment pages to the mock server. The browser app sends them to the server of its
 * own page, which is Metro during development.
 */
function forwardToLocalShop(port) {
  const calls = /^\/(xmlconnect|api|catalog|customers|customer-app|3rd-party|outofstock|juspay|razorpay|ngenius|ccavenuepay)/;
  const pages = /^\/(remote-config|shop|payments|checkout|invoices|upload|files|pictures|images|map|tiles|[^?]*\.html)/;
  return (metro) => (request, response, next) => {
    if (!calls.test(request.url) && !pages.test(request.url)) return metro(request, response, next);
    const { method, headers, url: path } = request;
    const forwarded = http.request({ port, method, headers, path }, (shopResponse) => {
      response.writeHead(shopResponse.statusCode ?? 502, shopResponse.headers);
      shopResponse.pipe(response);
    });
    forwarded.on('error', () => response.writeHead(502).end());
    return request.pipe(forwarded);
  };
}
if (process.env.SHOP_PORT) config.server.enhanceMiddleware = forwardToLocalShop(process.env.SHOP_PORT);

module.exports = config;
