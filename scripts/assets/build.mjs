import path from 'node:path';
import { fileURLToPath } from 'node:url';

import { buildPictures } from './pictures.mjs';

const assets = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../../assets');

await buildPictures(assets);
