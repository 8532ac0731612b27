import { Buffer } from 'node:buffer';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { InvalidRequest } from '../requests';
import type { ShopApp, ShopContext } from '../session';
import { bannerPicture } from './banner-picture';
import { codeOf, emojiOf } from './emoji';
import { fixedPicture, fixedPicturePaths, icon, logo } from './fixed-pictures';
import { mapTile } from './map-tile';
import { page } from './pages';
import { teamCrest } from './team-crest';

const MOST_DRAWINGS = 800;
const DEEPEST_ZOOM = 20;

/** Caches drawings in memory. If there are too many, the one that was unused for longest is deleted. */
const drawings = new Map<string, Buffer>();

function draw(c: ShopContext, key: string, drawing: () => string | undefined) {
  let drawn = drawings.get(key);
  drawings.delete(key);
  if (!drawn) {
    const svg = drawing();
    if (!svg) return c.notFound();
    drawn = Buffer.from(svg);
  }
  drawings.set(key, drawn);
  const oldest = drawings.keys().next().value;
  if (drawings.size > MOST_DRAWINGS && oldest !== undefined) drawings.delete(oldest);
  // Drawings are always SVG, even if the URL ends in ".png". Browsers only look at the content type.
  return c.body(new Uint8Array(drawn), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=3600' });
}

const nameOf = (file: string) => file.replace(/\.[a-z]+$/, '');

function tile(c: ShopContext, z: string, x: string, y: string) {
  const [zoom = -1, column = -1, row = -1] = [z, x, nameOf(y)].map((part) => (/^\d{1,7}$/.test(part) ? Number(part) : -1));
  if (Math.min(zoom, column, row) < 0 || zoom > DEEPEST_ZOOM || Math.max(column, row) >= 2 ** zoom) {
    throw new InvalidRequest(`no map tile ${z}/${x}/${y}`);
  }
  return draw(c, `tile/${zoom}/${column}/${row}`, () => mapTile(zoom, column, row));
}

export function pictureRoutes(app: ShopApp) {
  app.get('/pictures/products/:file', async (c) => {
    const name = nameOf(c.req.param('file'));
    if (!/^[a-z-]+$/.test(name)) return c.notFound();
    const photograph = await readFile(join(__dirname, 'products', `${name}.webp`)).catch(() => undefined);
    if (!photograph) return c.notFound();
    return c.body(new Uint8Array(photograph), 200, { 'content-type': 'image/webp', 'cache-control': 'public, max-age=86400' });
  });
  app.get('/pictures/banners/:file', (c) => {
    const name = nameOf(c.req.param('file'));
    return draw(c, `banner/${name}`, () => bannerPicture(name));
  });
  app.get('/pictures/teams/:file', (c) => {
    const name = nameOf(c.req.param('file'));
    return draw(c, `team/${name}`, () => teamCrest(name));
  });
  app.get('/pictures/icons/:file', (c) => {
    const emoji = emojiOf(nameOf(c.req.param('file')));
    return emoji ? draw(c, `icon/${codeOf(emoji)}`, () => icon(emoji)) : c.notFound();
  });
  app.get('/pictures/logo.png', (c) => draw(c, 'logo', logo));

  for (const path of fixedPicturePaths) app.get(`/${path}`, (c) => draw(c, path, () => fixedPicture(path)));

  const films = { '/images/others/delivery_road_v05.mp4': 'delivery-road.mp4', '/pictures/films/kitchen.mp4': 'kitchen.mp4' };
  for (const [path, file] of Object.entries(films)) {
    app.get(path, async (c) => {
      const film = await readFile(join(__dirname, file));
      return c.body(new Uint8Array(film), 200, { 'content-type': 'video/mp4', 'cache-control': 'public, max-age=3600' });
    });
  }

  app.get('/map/tile/:z/:x/:y', (c) => tile(c, c.req.param('z'), c.req.param('x'), c.req.param('y')));
  app.get('/tiles', (c) => tile(c, c.req.query('z') ?? '', c.req.query('x') ?? '', c.req.query('y') ?? ''));

  app.get('/:path{.+\\.html}', (c, next) => {
    const html = page(c.req.param('path'));
    return html ? c.html(html) : next();
  });
}
