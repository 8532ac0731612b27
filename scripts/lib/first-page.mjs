/** Speeds up the first screen of the browser build: the browser runs parts of the main script before the rest has arrived. */
import { createHash } from 'node:crypto';
import { readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Number of scripts for the code that doesn't have to run first. Browsers can compile several scripts in parallel. */
const PARTS = 2;
/** With this comment, V8 compiles the whole script while it loads, instead of each function when it is first called. */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad\n';
const FONTS = /^(icomoon|ionicons|Orkney-(Regular|Medium|Bold)).*\.ttf$/;

/** Matches the end of a module: its ID and the IDs of its imports, in order. */
const MODULE_END = /\},(\d+),(?:\[([\d,]*)\]|\{([^}]*),"paths":\{.*\}\})\);\s*$/;

function readModule(text) {
  const [, id, list, record] = MODULE_END.exec(text) ?? [];
  if (!id) throw new Error(`A module of the main script has an unknown format: …${text.slice(-100)}`);
  const imports = list ?? record.replace(/"\d+":/g, '');
  return { id: Number(id), text, imports: imports.split(',').filter(Boolean).map(Number) };
}

const textOf = (modules) => modules.map(({ text }) => text).join('');

function inParts(modules) {
  const size = textOf(modules).length / PARTS;
  const parts = [''];
  for (const { text } of modules) {
    if (parts.at(-1).length > size) parts.push('');
    parts[parts.length - 1] += text;
  }
  return parts;
}

/**
 * Splits the app's main script, so that the first parts run while the browser still compiles the rest. These parts contain the first
 * imports of `index.ts`: the first API calls, then what every screen needs.
 */
function splitMainScript(script) {
  const end = script.search(/^__r\(/m);
  const modules = script
    .slice(0, end)
    .split(/^(?=__d\()/m)
    .filter((text) => text.startsWith('__d('))
    .map(readModule);
  const imports = new Map(modules.map((module) => [module.id, module.imports]));
  const runs = [...script.slice(end).matchAll(/^__r\((\d+)\);/gm)].map(([, id]) => Number(id));
  const entry = runs.pop();
  const [earlyRequests, reactModules, pageStyles] = imports.get(entry);

  const placed = new Set();
  const early = [
    [...runs, earlyRequests],
    [reactModules, pageStyles],
  ].map((ids) => {
    const needed = new Set(ids);
    for (const id of needed) for (const other of imports.get(id) ?? []) needed.add(other);
    const text = textOf(modules.filter(({ id }) => needed.has(id) && !placed.has(id)));
    for (const id of needed) placed.add(id);
    return text + ids.map((id) => `__r(${id});\n`).join('');
  });
  const rest = inParts(modules.filter(({ id }) => !placed.has(id)));
  const last = rest.pop();
  return [...early, ...rest, `${last}__r(${entry});\n`];
}

/**
 * Adds the file name of the shared script (`__common-…`) to the lazy imports that need it. The bundler leaves this name out, because
 * it assumes that the shared script is already loaded.
 */
function nameShared(script, shared) {
  const ownModules = new Set(Array.from(script.matchAll(/^__d\(.*\},(\d+),[[{]/gm), ([, id]) => id));
  return script.replace(/\{([^{}]*)"paths":\{([^}]*)\}\}/g, (_, imports, paths) => {
    const missing = Array.from(imports.matchAll(/:(\d+)/g), ([, id]) => id).filter(
      (id) => !ownModules.has(id) && !paths.includes(`"${id}":`),
    );
    return `{${imports}"paths":{${[...missing.map((id) => `"${id}":"${shared}"`), paths].filter(Boolean).join()}}}`;
  });
}

/**
 * Runs the shared script before the first lazy script, for example that of a screen, because this script may need the shared code.
 * Both downloads start at once.
 */
const loadShared = (shared) => `{
const load = __loadBundleAsync;
__loadBundleAsync = async (url) => {
  document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href: url }));
  await load('${shared}');
  return load(url);
};
}
`;

const TAGS = /<script src="([^"]*)" defer><\/script>\n?/g;

function rewriteBuild(folder) {
  const htmlFile = join(folder, 'index.html');
  const html = readFileSync(htmlFile, 'utf8');
  const names = Array.from(html.matchAll(TAGS), ([, name]) => name);
  const [main, shared] = ['/index-', '/__common-'].map((start) => names.find((name) => name.includes(start)));
  if (!main || !shared) throw new Error('The browser build has no main script or no shared script');

  const mainFile = join(folder, main);
  const parts = splitMainScript(nameShared(readFileSync(mainFile, 'utf8'), shared));
  parts[parts.length - 1] += loadShared(shared);
  const scripts = parts.map((part, index) => {
    const text = COMPILE_AT_ONCE + part;
    // Browsers cache a script under its name forever, so the name contains a hash of the text. The bundler's own hash doesn't cover
    // the name of the shared script. With that hash, browsers could keep a main script that loads an old shared script.
    const hash = createHash('sha256').update(text).digest('hex').slice(0, 32);
    return { name: main.replace(/index-.*/, `index-${index}-${hash}.js`), text };
  });

  const fonts = readdirSync(join(folder, 'assets/assets/fonts'))
    .filter((font) => FONTS.test(font))
    .map((font) => `<link rel="preload" as="font" type="font/ttf" href="/assets/assets/fonts/${font}" crossorigin>`);
  // Request scripts before fonts, because scripts take longer to get ready.
  const head = [...names.filter((name) => name !== main && name !== shared), ...scripts.map(({ name }) => name)]
    .map((name) => `<script src="${name}" defer></script>`)
    .concat(fonts, '</head>');

  for (const { name, text } of scripts) writeFileSync(join(folder, name), text);
  writeFileSync(htmlFile, html.replace(TAGS, '').replace('</head>', head.join('\n')));
  rmSync(mainFile);
}

/**
 * Speeds up the browser build. If the format of the bundler's output has changed, prints a warning and keeps the plain build,
 * which also works, but opens the first screen more slowly.
 */
export function speedUpFirstPage(folder) {
  try {
    rewriteBuild(folder);
  } catch (error) {
    console.warn(
      `The format of the bundler's output has changed, so the first screen opens more slowly (scripts/lib/first-page.mjs): ${error.message}`,
    );
  }
}
