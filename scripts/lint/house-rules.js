/** Lint rules for the folders described in "Project structure" in the README. */
const path = require('node:path');

// Lists what Hermes lacks, according to core-js-compat and, for Intl, to the documentation of Hermes. A new
// version of React Native may support more.
const missingOnPhones = require('./not-on-phones.json');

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
// These modules do nothing in a browser. An app that waits for the answer to an Alert, for example, would get stuck.
const SILENT_IN_BROWSERS = new Set(['Alert', 'BackHandler', 'LayoutAnimation', 'Vibration', 'ToastAndroid']);

const COLOR = /^(#[0-9a-f]{3,8}|(rgb|hsl)a?\(.*\))$/i;

function placeOf(file) {
  const relative = path.relative(SOURCE, file);
  if (relative.startsWith('..')) return null;
  const [layer, folder] = relative.split(path.sep);
  return { layer, folder, isTest: /\.test\.tsx?$/.test(file) };
}

const imports = {
  create(context) {
    const file = context.filename;
    const place = placeOf(file);
    if (!place) return {};

    const checkTarget = (node, source) => {
      if (source.startsWith('.') || source.startsWith('@/')) {
        const target = placeOf(source.startsWith('.') ? path.resolve(path.dirname(file), source) : path.join(SOURCE, source.slice(2)));
        if (!target || target.layer === place.layer) {
          if (target?.layer === 'screens' && target.folder !== place.folder)
            context.report({ node, message: 'A screen keeps its parts to itself: move what two screens share to src/components.' });
          return;
        }
        if (place.isTest) return;
        if (rankOf(target.layer) >= rankOf(place.layer) && rankOf(place.layer) >= 0)
          context.report({ node, message: `src/${place.layer} may not import src/${target.layer}.` });
        return;
      }
      if (place.layer !== 'platform' && !place.isTest && !PLAIN_PACKAGES.test(source))
        context.report({ node, message: `Reach "${source}" through a folder of src/platform.` });
    };

    return {
      ImportDeclaration(node) {
        const source = node.source.value;
        checkTarget(node, source);
        if (source !== 'react-native' || place.layer === 'platform' || place.isTest) return;
        for (const { imported } of node.specifiers) {
          if (!imported) continue;
          if (RAW_TEXT.has(imported.name) && place.layer !== 'design-system')
            context.report({ node, message: `Use the design system's ${imported.name}.` });
          if (SILENT_IN_BROWSERS.has(imported.name))
            context.report({ node, message: `${imported.name} does nothing in a browser: make it a capability of src/platform.` });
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
    const place = placeOf(context.filename);
    if (!place || place.isTest || place.layer === 'design-system') return {};
    return {
      Literal(node) {
        if (typeof node.value === 'string' && COLOR.test(node.value))
          context.report({ node, message: 'Take colours from the design system.' });
      },
    };
  },
};

const missingStatics = new Set(missingOnPhones);
const missingMethods = new Set(missingOnPhones.filter((path) => path.includes('.prototype.')).map((path) => path.split('.').at(-1)));

/** Reports built-ins that browsers and Node have, but Hermes doesn't. On a device they throw. */
const phoneEngine = {
  create(context) {
    const place = placeOf(context.filename);
    if (!place || place.isTest) return {};
    return {
      MemberExpression({ object, property, computed }) {
        if (computed || property.type !== 'Identifier') return;
        const name = object.type === 'Identifier' ? `${object.name}.${property.name}` : property.name;
        if (missingStatics.has(name) || missingMethods.has(property.name))
          context.report({ node: property, message: `Phones have no ${name}.` });
      },
    };
  },
};

module.exports = { meta: { name: 'house' }, rules: { imports, colors, 'phone-engine': phoneEngine } };
