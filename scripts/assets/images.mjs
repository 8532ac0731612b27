import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';

import { Resvg } from '@resvg/resvg-js';

const DENSITIES = { '': 1, '@2x': 2, '@3x': 3 };
const SCREEN_WIDE = 480;
/** The name of the drawing and the width in pixels of each image, by file name. */
const APP_IMAGES = {
  'app/icon.png': ['icon', 1024],
  'app/adaptive-icon.png': ['adaptive-icon', 1024],
  'app/splash.png': ['splash', 800],
  'app/favicon.png': ['favicon', 64],
  'android-resources/drawable-nodpi/notification_large_icon.png': ['favicon', 192],
};

function renderer(assets) {
  const fontFiles = ['Regular', 'Bold'].map((weight) => path.join(assets, 'fonts', `Orkney-${weight}.ttf`));
  return (svg, fitTo) => new Resvg(svg, { fitTo, font: { fontFiles, loadSystemFonts: false } }).render().asPng();
}

async function buildAppImages(assets, render) {
  for (const [file, [drawing, width]] of Object.entries(APP_IMAGES)) {
    const svg = await readFile(path.join(assets, 'app', 'svg', `${drawing}.svg`));
    await writeFile(path.join(assets, file), render(svg, { mode: 'width', value: width }));
  }
}

/**
 * Renders each SVG at 1x, 2x and 3x, or only at 1x if the SVG is wider than a phone. The width and height of the SVG are the
 * image size in points.
 */
async function buildScreenImages(folder, render) {
  const sources = (await readdir(path.join(folder, 'svg'))).filter((file) => file.endsWith('.svg'));
  for (const source of sources) {
    const svg = await readFile(path.join(folder, 'svg', source));
    const isWide = new Resvg(svg).width > SCREEN_WIDE;
    for (const [suffix, scale] of Object.entries(isWide ? { '': 1 } : DENSITIES)) {
      const file = path.join(folder, `${path.basename(source, '.svg')}${suffix}.png`);
      await writeFile(file, render(svg, { mode: 'zoom', value: scale }));
    }
  }
}

export async function buildImages(assets) {
  const render = renderer(assets);
  await buildAppImages(assets, render);
  await buildScreenImages(path.join(assets, 'png'), render);
}
