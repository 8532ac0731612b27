/*
 * Checks that each packed map page, kept as a JSON string, still holds the whole body of its HTML
 * source.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

const maps = path.resolve(__dirname, '../../assets/maps');
const read = (file: string) => readFileSync(path.join(maps, file), 'utf8');

test.each(['tile-map', 'ola-map'])('the packed page %s has the same body as its source (if not, run "npm run assets")', (name) => {
  const packed = JSON.parse(read(`${name}.json`)) as string;
  const [, ownScript = ''] = /<body>([\s\S]*)<\/body>/.exec(read(`${name}.html`)) ?? [];
  expect(ownScript).not.toBe('');
  expect(packed).toContain(ownScript);
  // Packing must leave no link tag, and no script address other than a {{ placeholder.
  expect(packed).not.toMatch(/<link|<script src="(?!\{\{)/);
});
