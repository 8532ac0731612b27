/*
 * Compares the names of the sources with the names in the build output, so that a source added or
 * removed without a new build fails; a changed drawing with the same name passes.
 */
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

const assets = path.resolve(__dirname, '../../assets');
const read = (file: string) => readFileSync(path.join(assets, file), 'utf8');
const drawings = (folder: string) => readdirSync(path.join(assets, folder)).map((file) => path.basename(file, '.svg'));

type IconRecord = { icons: { properties: { name: string } }[] };

test.each([
  ['icon font', drawings('icons/svg'), (JSON.parse(read('fonts/selection.json')) as IconRecord).icons.map((icon) => icon.properties.name)],
  ['Ionicons subset', read('icons/ionicons.txt').trim().split(/\s+/), Object.keys(JSON.parse(read('fonts/ionicons-glyphs.json')))],
  ['images', drawings('png/svg'), readdirSync(path.join(assets, 'png')).flatMap((file) => /^([^@]+)\.png$/.exec(file)?.[1] ?? [])],
])('sources and build output contain the same names: %s (if not, run "npm run assets")', (_, sources, built) => {
  expect([...built].sort()).toEqual([...sources].sort());
});
