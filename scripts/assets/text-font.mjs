/*
 * Reduces each weight of a packaged font to a fixed set of characters, gives it a new family name
 * and writes it to the fonts folder, with a copy of the licence at the end.
 */
import { copyFile, readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';

import subsetFont from 'subset-font';

import { renameFont } from './font-names.mjs';

const require = createRequire(import.meta.url);
const FAMILY = 'Orkney';
const SOURCE = '@expo-google-fonts/figtree';
const WEIGHTS = { Light: '300Light', Regular: '400Regular', Medium: '500Medium', Bold: '700Bold' };

/**
 * Both ends are included: 0x20 to 0x7e gives 95 characters.
 */
const range = (first, last) => Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i)).join('');
const CHARACTERS = `${range(0x20, 0x7e)}${range(0xa0, 0xff)}₹€–—‘’“”•…™−≤≥≠←→`;

export async function buildTextFont(assets) {
  const folder = path.join(assets, 'fonts');
  for (const [weight, source] of Object.entries(WEIGHTS)) {
    const original = await readFile(require.resolve(`${SOURCE}/${source}/Figtree_${source}.ttf`));
    // In OpenType, name records 13 and 14 hold the licence and its address, so they are kept in
    // the reduced font.
    const subset = await subsetFont(original, CHARACTERS, { targetFormat: 'sfnt', preserveNameIds: [13, 14] });
    const font = renameFont(subset, FAMILY, weight);
    await writeFile(path.join(folder, `${FAMILY}-${weight}.ttf`), font);
  }
  await copyFile(require.resolve(`${SOURCE}/LICENSE_FONT`), path.join(folder, `${FAMILY}-OFL.txt`));
}
