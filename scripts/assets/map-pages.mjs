import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';

const require = createRequire(import.meta.url);
const PAGES = ['tile-map', 'ola-map'];

/** Removes images that the app's maps don't use. The packed page could not load them. */
const removeImages = (css) => css.replace(/^\s*background-image: url\(.*\);\n/gm, '').replace(/url\([^#)]*\)/g, 'none');

/** Embeds Leaflet in a page, because the app passes only the HTML of the page to the web view. */
async function packPage(source) {
  const read = (file) => readFile(require.resolve(file), 'utf8');
  const css = removeImages(await read('leaflet/dist/leaflet.css'));
  const library = (await read('leaflet/dist/leaflet.js')).replace(/\/\/# sourceMappingURL.*/, '');
  return source
    .replace(/<link rel="stylesheet" href="leaflet\/dist\/leaflet.css" \/>/, () => `<style>${css}</style>`)
    .replace(/<script src="leaflet\/dist\/leaflet.js">/, () => `<script>${library}`);
}

export async function buildMapPages(assets) {
  for (const name of PAGES) {
    const page = await packPage(await readFile(path.join(assets, 'maps', `${name}.html`), 'utf8'));
    await writeFile(path.join(assets, 'maps', `${name}.json`), `${JSON.stringify(page)}\n`);
  }
}
