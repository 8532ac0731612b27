import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';

const require = createRequire(import.meta.url);
const PAGES = ['tile-map', 'ola-map'];

/** Pictures of controls that the app does not show; a page loads nothing but tiles. */
const withoutPictures = (css) => css.replace(/^\s*background-image: url\(.*\);\n/gm, '').replace(/url\([^#)]*\)/g, 'none');

/** A page that needs no other file: phones cannot be relied on to open one page's files from another. */
async function packPage(source) {
  const read = (file) => readFile(require.resolve(file), 'utf8');
  const css = withoutPictures(await read('leaflet/dist/leaflet.css'));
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
