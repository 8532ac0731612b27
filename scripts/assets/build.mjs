/*
 * Rebuilds the fonts, icons, images and map pages in the assets folder one after another, so that
 * a step that fails also stops the steps after it.
 */
import path from 'node:path';
import { fileURLToPath } from 'node:url';

import { buildIconFont } from './icon-font.mjs';
import { buildIonicons } from './ionicons.mjs';
import { buildMapPages } from './map-pages.mjs';
import { buildImages } from './images.mjs';
import { buildTextFont } from './text-font.mjs';

const assets = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../../assets');

await buildTextFont(assets);
await buildIonicons(assets);
await buildIconFont(assets);
await buildImages(assets);
await buildMapPages(assets);
