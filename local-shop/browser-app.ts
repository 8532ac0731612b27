import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';

import type { ShopApp, ShopContext } from './session';

const DIST = join(__dirname, '../dist');
const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
};

async function file(c: ShopContext, path: string) {
  const content = await readFile(join(DIST, path)).catch(() => undefined);
  if (!content) return undefined;
  // Bundles and pictures carry a digest in their names.
  const age = path.includes('_expo/static') || path.startsWith('/assets') ? 'public, max-age=31536000, immutable' : 'no-cache';
  return c.body(new Uint8Array(content), 200, { 'content-type': TYPES[extname(path)] ?? 'application/octet-stream', 'cache-control': age });
}

/** The browser build; every page address that nothing else answers opens the app there. */
export function browserApp(app: ShopApp) {
  app.get('*', async (c) => {
    const path = normalize(decodeURIComponent(c.req.path));
    const asked = extname(path) ? await file(c, path) : undefined;
    if (asked) return asked;
    if (!c.req.header('accept')?.includes('text/html')) return c.notFound();
    return (await file(c, '/index.html')) ?? c.text('The browser app is not built yet: npm start builds it.', 503);
  });
}
