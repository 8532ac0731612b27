/** Lets a browser begin at once with what the first page needs, while that is still on its way. */
import { readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Browsers compile each script on a thread of its own. */
const PARTS = 3;
/** By this mark the whole script is compiled as it comes, not function by function while the page waits. */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad\n';
const FONTS = /^(icomoon|ionicons|Orkney-(Regular|Medium|Bold)).*\.ttf$/;

/** Whole modules only; each begins a line. */
function split(script) {
  const parts = [''];
  for (const module of script.split(/^(?=__d\()/m)) {
    if (parts.at(-1).length > script.length / PARTS) parts.push('');
    parts[parts.length - 1] += module;
  }
  return parts;
}

export function quickenFirstPage(folder) {
  const page = join(folder, 'index.html');
  const html = readFileSync(page, 'utf8');
  const [tag, name] = /<script src="([^"]*\/index-[^"]*)\.js" defer><\/script>/.exec(html) ?? [];
  if (!tag) throw new Error('The browser build has no first script');

  const file = join(folder, `${name}.js`);
  const scripts = split(readFileSync(file, 'utf8')).map((part, place) => {
    writeFileSync(join(folder, `${name}-${place}.js`), COMPILE_AT_ONCE + part);
    return `<script src="${name}-${place}.js" defer></script>`;
  });
  rmSync(file);

  const fonts = readdirSync(join(folder, 'assets/assets/fonts'))
    .filter((font) => FONTS.test(font))
    .map((font) => `<link rel="preload" as="font" type="font/ttf" href="/assets/assets/fonts/${font}" crossorigin>`);
  writeFileSync(page, html.replace(tag, scripts.join('\n')).replace('</head>', `${fonts.join('\n')}\n</head>`));
}
