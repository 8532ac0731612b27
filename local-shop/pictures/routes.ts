/*
 * Adds the routes for pictures, videos, map tiles and web pages to the app. Drawings go through
 * one helper, which keeps them in a shared cache in memory and draws only what isn't there. Photos
 * and videos are read from disk on each request. Both tile addresses lead to the same check, so a
 * tile has one cache entry however it is requested.
 */
import { Buffer } from 'node:buffer';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { InvalidRequest } from '../requests';
import type { ShopApp, ShopContext } from '../session';
import { bannerPicture } from './banner-picture';
import { codeOf, emojiOf } from './emoji';
import { fixedPicture, fixedPicturePaths, icon, logo } from './fixed-pictures';
import { mapTile } from './map-tile';
import { webPage } from './pages';
import { teamCrest } from './team-crest';

const MAX_CACHED_IMAGES = 800;
const MAX_ZOOM = 20;

/** The SVG images that were requested recently. If there are too many, the one that was unused for longest is deleted. */
const cache = new Map<string, Buffer>();

/**
 * `key` must identify the drawing completely, because a cached image is returned without calling
 * `draw`. The prefixes, such as `banner/` and `team/`, keep equal names of different kinds apart.
 */
function svgResponse(c: ShopContext, key: string, draw: () => string | undefined) {
  let image = cache.get(key);
  // A Map keeps the order of insertion, so removing the entry and adding it again below makes it
  // the newest. If `draw` returns nothing, nothing is stored.
  cache.delete(key);
  if (!image) {
    const svg = draw();
    if (!svg) return c.notFound();
    image = Buffer.from(svg);
  }
  cache.set(key, image);
  const oldest = cache.keys().next().value;
  // A call adds at most one entry, so deleting one is enough: the 801st image pushes out the first
  // in the order.
  if (cache.size > MAX_CACHED_IMAGES && oldest !== undefined) cache.delete(oldest);
  // These images are always SVG, even if the URL ends in ".png". Browsers ignore the file extension.
  return c.body(new Uint8Array(image), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=3600' });
}

/**
 * Removes one ending of small letters: `fish.webp` becomes `fish`, while `.mp4` would stay because
 * of its digit.
 */
const nameOf = (file: string) => file.replace(/\.[a-z]+$/, '');

function tile(c: ShopContext, z: string, x: string, y: string) {
  // Anything but one to seven digits becomes -1, including the empty text of a missing query
  // parameter, and is rejected below.
  const [zoom = -1, column = -1, row = -1] = [z, x, nameOf(y)].map((part) => (/^\d{1,7}$/.test(part) ? Number(part) : -1));
  // A zoom level has 2 to the power of `zoom` tiles each way: at zoom 3, columns and rows run from
  // 0 to 7.
  if (Math.min(zoom, column, row) < 0 || zoom > MAX_ZOOM || Math.max(column, row) >= 2 ** zoom) {
    throw new InvalidRequest(`invalid map tile ${z}/${x}/${y}`);
  }
  return svgResponse(c, `tile/${zoom}/${column}/${row}`, () => mapTile(zoom, column, row));
}

export function pictureRoutes(app: ShopApp) {
  app.get('/pictures/products/:file', async (c) => {
    const name = nameOf(c.req.param('file'));
    // The name becomes part of a file path. Slashes, dots and digits don't match, so names of
    // photos must consist of small letters and hyphens.
    if (!/^[a-z-]+$/.test(name)) return c.notFound();
    // A failed read counts as a missing photo and gives a 404 instead of an error.
    const photo = await readFile(join(__dirname, 'products', `${name}.webp`)).catch(() => undefined);
    if (!photo) return c.notFound();
    return c.body(new Uint8Array(photo), 200, { 'content-type': 'image/webp', 'cache-control': 'public, max-age=86400' });
  });
  app.get('/pictures/banners/:file', (c) => {
    const name = nameOf(c.req.param('file'));
    return svgResponse(c, `banner/${name}`, () => bannerPicture(name));
  });
  app.get('/pictures/teams/:file', (c) => {
    const name = nameOf(c.req.param('file'));
    return svgResponse(c, `team/${name}`, () => teamCrest(name));
  });
  app.get('/pictures/icons/:file', (c) => {
    const emoji = emojiOf(nameOf(c.req.param('file')));
    return emoji ? svgResponse(c, `icon/${codeOf(emoji)}`, () => icon(emoji)) : c.notFound();
  });
  app.get('/pictures/logo.png', (c) => svgResponse(c, 'logo', logo));

  for (const path of fixedPicturePaths) app.get(`/${path}`, (c) => svgResponse(c, path, () => fixedPicture(path)));

  const videos = { '/images/others/delivery_road_v05.mp4': 'delivery-road.mp4', '/pictures/videos/kitchen.mp4': 'kitchen.mp4' };
  for (const [path, file] of Object.entries(videos)) {
    app.get(path, async (c) => {
      const video = await readFile(join(__dirname, file));
      return c.body(new Uint8Array(video), 200, { 'content-type': 'video/mp4', 'cache-control': 'public, max-age=3600' });
    });
  }

  app.get('/map/tile/:z/:x/:y', (c) => tile(c, c.req.param('z'), c.req.param('x'), c.req.param('y')));
  app.get('/tiles', (c) => tile(c, c.req.query('z') ?? '', c.req.query('x') ?? '', c.req.query('y') ?? ''));

  // Unknown pages are passed on with `next`, so that another handler can still answer. The pattern
  // also accepts slashes, which paths such as `halal/ae/index.html` need.
  app.get('/:path{.+\\.html}', (c, next) => {
    const html = webPage(c.req.param('path'));
    return html ? c.html(html) : next();
  });
}
