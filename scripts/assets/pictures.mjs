/*
 * Renders the SVG sources to PNG files in the folder above them. App pictures get a fixed width in
 * pixels, while screen pictures get one file per pixel density, each rendered from the SVG itself.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { Resvg } from '@resvg/resvg-js';

const DENSITIES = { '': 1, '@2x': 2, '@3x': 3 };
const APP_PICTURES = { icon: 1024, 'adaptive-icon': 1024, splash: 800, favicon: 64 };

/**
 * Text in an SVG gets no system font, so the result does not depend on the fonts of the machine.
 */
const render = (svg, fitTo) => new Resvg(svg, { fitTo, font: { loadSystemFonts: false } }).render().asPng();

async function appPictures(folder) {
  for (const [name, width] of Object.entries(APP_PICTURES)) {
    const svg = await readFile(path.join(folder, 'svg', `${name}.svg`));
    await writeFile(path.join(folder, `${name}.png`), render(svg, { mode: 'width', value: width }));
  }
}

/** An SVG's own width and height are the picture's size in points. */
async function screenPictures(folder) {
  const sources = (await readdir(path.join(folder, 'svg'))).filter((file) => file.endsWith('.svg'));
  for (const source of sources) {
    const svg = await readFile(path.join(folder, 'svg', source));
    for (const [suffix, scale] of Object.entries(DENSITIES)) {
      const file = path.join(folder, `${path.basename(source, '.svg')}${suffix}.png`);
      // A source 24 points wide gives files of 24, 48 and 72 pixels.
      await writeFile(file, render(svg, { mode: 'zoom', value: scale }));
    }
  }
}

export async function buildPictures(assets) {
  await appPictures(path.join(assets, 'app'));
  await screenPictures(path.join(assets, 'png'));
}
