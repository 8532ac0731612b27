import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';

import { compress } from 'hono/compress';

import { escaped } from './pictures/svg';
import { originOf, sessionOf, type Session, type ShopApp, type ShopContext } from './session';

const DIST = join(__dirname, '../dist');
const CONTENT_TYPES: Record<string, string> = {
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
};
/** In windows that are wider than this, the app is shown in a frame of phone size. */
const MAX_PHONE_WIDTH = 600;

const read = (path: string) => readFile(join(DIST, path)).catch(() => undefined);

async function fileResponse(c: ShopContext, path: string) {
  const content = await read(path);
  if (!content) return undefined;
  // Bundles and images have a hash in their names, so browsers can cache them forever.
  const cacheControl = path.includes('_expo/static') || path.startsWith('/assets') ? 'public, max-age=31536000, immutable' : 'no-cache';
  return c.body(new Uint8Array(content), 200, {
    'content-type': CONTENT_TYPES[extname(path)] ?? 'application/octet-stream',
    'cache-control': cacheControl,
  });
}

/** Adds the tracking setting to the app's HTML, and a script that opens the app in `phoneFrame` if the window is wide. */
function appPage(html: string, { trackingDisabled }: Session): string {
  const script = `window.__KELVARO_ENV__=${JSON.stringify({ DISABLE_TRACKING: trackingDisabled })};
if(self===top&&innerWidth>${MAX_PHONE_WIDTH})location.replace('/phone?path='+encodeURIComponent(location.pathname+location.search))`;
  return html.replace('</head>', `<script>${script}</script></head>`);
}

/**
 * Shows the app in a frame of phone size, so that its layout is the same as on a phone. The URL of the window contains
 * the app's current path, so that a reload keeps the screen.
 */
const phoneFrame = (path: string) => `<!doctype html><html lang="en"><meta charset="utf-8"><title>Kelvaro</title>
<style>body{margin:0;height:100vh;display:grid;place-items:center;background:#ece8f1}
iframe{width:390px;height:min(844px,calc(100vh - 32px));border:0;border-radius:28px;background:#fff;box-shadow:0 12px 48px #471f7640}</style>
<iframe title="Kelvaro" src="${escaped(path)}" allow="geolocation; clipboard-write"></iframe>
<script>onload=()=>setInterval(()=>history.replaceState(null,'','/phone?path='+encodeURIComponent(frames[0].location.pathname+frames[0].location.search)),1000)</script></html>`;

/** Serves the files of the browser build. All screens have the same HTML: the app selects the screen by the URL. */
export function browserApp(app: ShopApp) {
  app.get('/phone', (c) => {
    const origin = originOf(c);
    const path = c.req.query('path') ?? '/';
    const isSameOrigin = URL.canParse(path, origin) && new URL(path, origin).origin === origin;
    return c.html(phoneFrame(isSameOrigin ? path : '/'));
  });

  app.get('*', compress(), async (c) => {
    const path = normalize(c.req.path);
    const file = extname(path) ? await fileResponse(c, path) : undefined;
    if (file) return file;
    // Always serve the root URL, even for health checks that send no `Accept` header.
    if (path !== '/' && !c.req.header('accept')?.includes('text/html')) return c.notFound();
    const html = await read('index.html');
    if (!html) return c.text('The browser app is not built yet: npm start builds it.', 503);
    return c.html(appPage(html.toString(), sessionOf(c)), 200, { 'cache-control': 'no-cache' });
  });
}
