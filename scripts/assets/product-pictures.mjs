/**
 * Builds the product images that are not photos: the drawings of `product-drawings.mjs`, and combos made of other product
 * images. Run this script after a change to the drawings or the combos: `npm run assets` leaves it out, because it needs Chromium.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { chromium } from 'playwright-core';

import { findBrowser, ROOT } from '../lib/project.mjs';
import { drawings } from './product-drawings.mjs';

const FOLDER = join(ROOT, 'local-shop/pictures/products');
const SIZE = { width: 600, height: 400 };

/** The images in each combo, from left to right, separated by slanted gaps. */
const combos = {
  'combo-fish-curry': ['fish-cleaned', 'basa-fillet', 'spices'],
  'combo-chicken-feast': ['chicken-drumsticks', 'chicken-breast', 'chicken-wings'],
  'combo-breakfast': ['brown-eggs', 'sausages'],
  'combo-seafood': ['prawns-cooked', 'squid-rings', 'prawn-tiger-raw'],
  'combo-grill': ['beef-t-bone', 'seekh-kebab', 'chicken-wings'],
};

const SLANT = 36;
const GAP = 5;

async function side(name, index, count) {
  const data = (await readFile(join(FOLDER, `${name}.webp`))).toString('base64');
  const width = SIZE.width / count;
  const [from, to] = [index * width, (index + 1) * width];
  const left = index ? [from + SLANT + GAP, from - SLANT + GAP] : [0, 0];
  const right = index < count - 1 ? [to + SLANT, to - SLANT] : [SIZE.width, SIZE.width];
  const shape = `polygon(${left[0]}px 0,${right[0]}px 0,${right[1]}px 100%,${left[1]}px 100%)`;
  const shift = (from + to) / 2 - SIZE.width / 2;
  return `<div style="position:absolute;inset:0;clip-path:${shape}"><img src="data:image/webp;base64,${data}" style="position:absolute;left:${shift}px"></div>`;
}

const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({ viewport: SIZE });

async function save(name, body) {
  await page.setContent(`<body style="margin:0;background:#fff">${body}`);
  const shot = (await page.screenshot()).toString('base64');
  const picture = await page.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height });
    canvas.getContext('2d').drawImage(image, 0, 0);
    return canvas.toDataURL('image/webp', 0.86).split(',')[1];
  }, shot);
  await writeFile(join(FOLDER, `${name}.webp`), Buffer.from(picture, 'base64'));
}

for (const [name, draw] of Object.entries(drawings)) await save(name, draw());
for (const [name, parts] of Object.entries(combos)) {
  await save(name, (await Promise.all(parts.map((part, index) => side(part, index, parts.length)))).join(''));
}
await browser.close();
