/** Lint rules for the folders described in "Project structure" in the README. */
const path = require('node:path');

// Built-ins that Hermes, the JavaScript engine of the native apps, lacks. The list comes from core-js-compat and, for Intl,
// from the documentation of Hermes. A new version of React Native may support more of them.
const missingInHermes = require('./missing-in-hermes.json');

const SOURCE = path.resolve(__dirname, '../../src');

// A layer may import from the rows above it, but not from another layer in its own row.
const LAYERS = [
  ['platform'],
  ['core'],
  ['design-system', 'analytics'],
  ['state'],
  ['features'],
  ['components'],
  ['screens'],
  ['navigation'],
];
const rankOf = (layer) => LAYERS.findIndex((row) => row.includes(layer));

// Packages that only render or compute. Device modules and SDKs must be imported through src/platform.
const PLAIN_PACKAGES =
  /^(react|react\/jsx-runtime|react-dom|react-native|react-native-(gesture-handler|reanimated|safe-area-context)|@react-navigation\/.+|@tanstack\/react-query|jotai(\/.+)?|@gorhom\/bottom-sheet|@shopify\/flash-list|expo-image|expo-linear-gradient|@react-native-masked-view\/masked-view|@native-html\/render|@expo\/vector-icons\/.+|dayjs(\/.+)?|es-toolkit(\/.+)?)$/;

const RAW_TEXT = new Set(['Text', 'TextInput', 'Button']);
// Most of these modules do nothing in a browser. An app that waits for a button of an Alert, for example, would get stuck.
const SILENT_IN_BROWSERS = new Set(['Alert', 'BackHandler', 'LayoutAnimation', 'Vibration', 'ToastAndroid']);

const COLOR = /^(#[0-9a-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

function getLocation(file) {
  const relative = path.relative(SOURCE, file);
  if (relative.startsWith('..')) return null;
  const [layer, folder] = relative.split(path.sep);
  return { layer, folder, isTest: /\.test\.tsx?$/.test(file) };
}

/** Returns an error message if a file may not import from another file of `src`. */
function checkLayers(from, to) {
  if (!to) return undefined;
  if (to.layer === from.layer) {
    const isOtherScreen = to.layer === 'screens' && to.folder !== from.folder;
    return isOtherScreen ? 'Screens may not import from each other. Move shared code to src/components.' : undefined;
  }
  const isForbidden = !from.isTest && rankOf(from.layer) >= 0 && rankOf(to.layer) >= rankOf(from.layer);
  return isForbidden ? `src/${from.layer} may not import src/${to.layer}.` : undefined;
}

/** Returns an error message if a file may not import a package. */
function checkPackage(from, name) {
  const isAllowed = from.layer === 'platform' || from.isTest || PLAIN_PACKAGES.test(name);
  return isAllowed ? undefined : `Only src/platform may import "${name}".`;
}

/** Returns an error message if a file may not import a component or module of React Native. */
function checkReactNative(from, name) {
  if (from.layer === 'platform' || from.isTest) return undefined;
  if (RAW_TEXT.has(name) && from.layer !== 'design-system') return `Use the design system's ${name}.`;
  return SILENT_IN_BROWSERS.has(name) ? `${name} does nothing in a browser. Use a module of src/platform.` : undefined;
}

const imports = {
  create(context) {
    const from = getLocation(context.filename);
    if (!from) return {};

    const report = (node, message) => message && context.report({ node, message });
    const checkSource = (node, source) => {
      if (source.startsWith('.')) report(node, checkLayers(from, getLocation(path.resolve(path.dirname(context.filename), source))));
      else if (source.startsWith('@/')) report(node, checkLayers(from, getLocation(path.join(SOURCE, source.slice(2)))));
      else report(node, checkPackage(from, source));
    };

    return {
      ImportDeclaration(node) {
        checkSource(node, node.source.value);
        if (node.source.value !== 'react-native') return;
        for (const { imported } of node.specifiers) if (imported) report(node, checkReactNative(from, imported.name));
      },
      ImportExpression(node) {
        if (node.source.type === 'Literal') checkSource(node, String(node.source.value));
      },
    };
  },
};

const colors = {
  create(context) {
    const location = getLocation(context.filename);
    if (!location || location.isTest || location.layer === 'design-system') return {};
    return {
      Literal(node) {
        if (typeof node.value === 'string' && COLOR.test(node.value))
          context.report({ node, message: 'Use a colour of the design system.' });
      },
    };
  },
};

const missingStatics = new Set(missingInHermes);
const missingMethods = new Set(missingInHermes.filter((path) => path.includes('.prototype.')).map((path) => path.split('.').at(-1)));

/** Reports built-ins that Hermes lacks. In the native apps, using them throws an error. */
const hermes = {
  create(context) {
    const location = getLocation(context.filename);
    if (!location || location.isTest) return {};
    return {
      MemberExpression({ object, property, computed }) {
        if (computed || property.type !== 'Identifier') return;
        const name = object.type === 'Identifier' ? `${object.name}.${property.name}` : property.name;
        if (missingStatics.has(name) || missingMethods.has(property.name))
          context.report({ node: property, message: `Hermes has no ${name}.` });
      },
    };
  },
};

module.exports = { meta: { name: 'house' }, rules: { imports, colors, hermes } };
