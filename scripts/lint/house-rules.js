/** Lint rules for the folders described in "Project structure" in the README. */
const path = require('node:path');

// The built-ins that Hermes, the JavaScript engine of the native apps, lacks. The list comes from core-js-compat and, for Intl,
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
// These modules do nothing in a browser. An app that waits for a button of an Alert, for example, would get stuck.
const SILENT_IN_BROWSERS = new Set(['Alert', 'BackHandler', 'LayoutAnimation', 'Vibration', 'ToastAndroid']);

const COLOR = /^(#[0-9a-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

function getLocation(file) {
  const relative = path.relative(SOURCE, file);
  if (relative.startsWith('..')) return null;
  const [layer, folder] = relative.split(path.sep);
  return { layer, folder, isTest: /\.test\.tsx?$/.test(file) };
}

const imports = {
  create(context) {
    const file = context.filename;
    const location = getLocation(file);
    if (!location) return {};

    const checkTarget = (node, source) => {
      if (source.startsWith('.') || source.startsWith('@/')) {
        const target = getLocation(source.startsWith('.') ? path.resolve(path.dirname(file), source) : path.join(SOURCE, source.slice(2)));
        if (!target || target.layer === location.layer) {
          if (target?.layer === 'screens' && target.folder !== location.folder)
            context.report({ node, message: 'Screens may not import from each other. Move shared code to src/components.' });
          return;
        }
        if (location.isTest) return;
        if (rankOf(target.layer) >= rankOf(location.layer) && rankOf(location.layer) >= 0)
          context.report({ node, message: `src/${location.layer} may not import src/${target.layer}.` });
        return;
      }
      if (location.layer !== 'platform' && !location.isTest && !PLAIN_PACKAGES.test(source))
        context.report({ node, message: `Only src/platform may import "${source}".` });
    };

    return {
      ImportDeclaration(node) {
        const source = node.source.value;
        checkTarget(node, source);
        if (source !== 'react-native' || location.layer === 'platform' || location.isTest) return;
        for (const { imported } of node.specifiers) {
          if (!imported) continue;
          if (RAW_TEXT.has(imported.name) && location.layer !== 'design-system')
            context.report({ node, message: `Use the design system's ${imported.name}.` });
          if (SILENT_IN_BROWSERS.has(imported.name))
            context.report({ node, message: `${imported.name} does nothing in a browser. Use a module of src/platform.` });
        }
      },
      ImportExpression(node) {
        if (node.source.type === 'Literal') checkTarget(node, String(node.source.value));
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

/** Reports built-ins that browsers and Node have, but Hermes lacks. In the native apps, using them throws an error. */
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
