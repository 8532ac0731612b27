/*
 * Builds the icon font from a folder of SVG drawings, together with a record of its glyphs and a
 * short map from names to codes. The record is both input and output: its codes are read first,
 * new drawings get the codes after them, and then it is written again. Without it, icons would be
 * numbered anew by name.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';

import svg2ttf from 'svg2ttf';

import { EM, outlineOf } from './outlines.mjs';

const FAMILY = 'icomoon';
/**
 * The percentage of the em square that lies below the baseline.
 */
const BASELINE = 6.25;
const ASCENT = EM - (EM * BASELINE) / 100;
const FIRST_CODE = 0xe900;
/**
 * A fixed font timestamp, so that the build time doesn't change the file.
 */
const BUILT_AT = 1_700_000_000;

/** Returns the codes of the existing glyphs, which must not change when an icon is added. */
async function recordedCodes(file) {
  // A file that can't be read counts as an empty record, but invalid JSON still stops the build.
  const record = JSON.parse(await readFile(file, 'utf8').catch(() => '{"icons":[]}'));
  return new Map(record.icons.map(({ properties }) => [properties.name, properties.code]));
}

async function readGlyphs(folder, codes) {
  const names = (await readdir(folder)).filter((file) => file.endsWith('.svg')).map((file) => path.basename(file, '.svg'));
  // New icons follow the highest recorded code, in order of name. If that is 0xe905, two new icons
  // get 0xe906 and 0xe907; without a record, the first gets 0xe900.
  let next = Math.max(FIRST_CODE - 1, ...codes.values()) + 1;
  const glyphs = [];
  for (const name of names.toSorted()) {
    const drawing = await readFile(path.join(folder, `${name}.svg`), 'utf8');
    glyphs.push({ name, code: codes.get(name) ?? next++, ...outlineOf(name, drawing) });
  }
  return glyphs.toSorted((a, b) => a.code - b.code);
}

function fontOf(glyphs) {
  // Turns an outline upside down, because y points down in a drawing but up in a font. Numbers
  // alternate between x and y, starting with x except after V. With an ascent of 960, "M10 20V30"
  // becomes "M10 940V930". This relies on absolute commands and on a single number after each H or
  // V.
  const upright = (outline) => {
    let isX = false;
    return outline.replace(/[MLHVQCZ]|-?\d+(?:\.\d+)?/g, (token) => {
      if (/[A-Z]/.test(token)) {
        isX = token !== 'V';
        return token;
      }
      const value = isX ? token : String(ASCENT - Number(token));
      isX = !isX;
      return value;
    });
  };
  const characters = glyphs.map(
    ({ name, code, outline, width }) =>
      `<glyph glyph-name="${name}" unicode="&#x${code.toString(16)};" horiz-adv-x="${width}" d="${upright(outline)}"/>`,
  );
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${FAMILY}" horiz-adv-x="${EM}">
<font-face font-family="${FAMILY}" units-per-em="${EM}" ascent="${ASCENT}" descent="${ASCENT - EM}"/>
<missing-glyph horiz-adv-x="${EM}"/>${characters.join('')}</font></defs></svg>`;
  return Buffer.from(svg2ttf(font, { ts: BUILT_AT, description: 'Icons of Kelvaro', url: ' ' }).buffer);
}

function recordOf(glyphs) {
  // The record keeps the outlines as drawn, with y pointing down; only the font gets the flipped
  // ones.
  const icons = glyphs.map(({ name, code, outline, width }, index) => ({
    icon: {
      paths: [outline],
      attrs: [{}],
      ...(width === EM ? {} : { width }),
      isMulticolor: false,
      isMulticolor2: false,
      grid: 0,
      tags: /^uni[0-9A-F]{4}$/.test(name) ? [] : [name],
      defaultCode: code,
    },
    attrs: [{}],
    properties: { order: index + 1, id: index + 1, name, prevSize: 32, code, ligatures: '' },
    setIdx: 0,
    setId: 2,
    iconIdx: index,
  }));
  return {
    IcoMoonType: 'selection',
    icons,
    height: EM,
    metadata: { name: FAMILY },
    preferences: {
      showGlyphs: true,
      showQuickUse: true,
      showQuickUse2: true,
      showSVGs: true,
      fontPref: {
        prefix: 'icon-',
        metadata: { fontFamily: FAMILY },
        metrics: { emSize: EM, baseline: BASELINE, whitespace: 50 },
        embed: false,
      },
      imagePref: { prefix: 'icon-', png: true, useClassSelector: true, color: 0, bgColor: 16777215, classSelector: '.icon' },
      historySize: 50,
      showCodes: true,
      gridSize: 16,
    },
  };
}

export async function buildIconFont(assets) {
  const recordFile = path.join(assets, 'fonts', 'selection.json');
  // The codes must be read before the record is overwritten below.
  const glyphs = await readGlyphs(path.join(assets, 'icons', 'svg'), await recordedCodes(recordFile));
  await writeFile(path.join(assets, 'fonts', `${FAMILY}.ttf`), fontOf(glyphs));
  const record = recordOf(glyphs);
  await writeFile(recordFile, `${JSON.stringify(record, null, 1)}\n`);
  // The app only needs the codes, not the outlines.
  const codes = Object.fromEntries(record.icons.map(({ properties }) => [properties.name, properties.code]));
  await writeFile(path.join(assets, 'fonts', 'icomoon-glyphs.json'), `${JSON.stringify(codes, null, 2)}\n`);
}
