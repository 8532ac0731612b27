/*
 * Reduces the Ionicons font to the icons listed in a text file, and writes it with a map from
 * their names to their codes.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';

import subsetFont from 'subset-font';

const require = createRequire(import.meta.url);
const SOURCE = '@expo/vector-icons/build/vendor/react-native-vector-icons';

export async function buildIonicons(assets) {
  const codes = require(`${SOURCE}/glyphmaps/Ionicons.json`);
  const names = (await readFile(path.join(assets, 'icons', 'ionicons.txt'), 'utf8')).split(/\s+/).filter(Boolean);
  // Stops before anything is written, and names all unknown icons at once.
  const unknown = names.filter((name) => !(name in codes));
  if (unknown.length > 0) throw new Error(`Ionicons has no ${unknown.join(', ')}.`);

  const glyphs = Object.fromEntries(names.toSorted().map((name) => [name, codes[name]]));
  const font = await readFile(require.resolve(`${SOURCE}/Fonts/Ionicons.ttf`));
  // The subset is chosen by text, so each code is turned into its character.
  const subset = await subsetFont(font, String.fromCodePoint(...Object.values(glyphs)), { targetFormat: 'sfnt' });
  await writeFile(path.join(assets, 'fonts', 'ionicons-subset.ttf'), subset);
  await writeFile(path.join(assets, 'fonts', 'ionicons-glyphs.json'), `${JSON.stringify(glyphs, null, 2)}\n`);
}
