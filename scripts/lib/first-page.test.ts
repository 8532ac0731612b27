import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

const MODULE = pathToFileURL(path.join(__dirname, 'first-page.mjs')).href;

/** Runs the build step on a minimal bundle, and returns the parts of the main script by file name. */
function build(sharedScript: string): Record<string, string> {
  const folder = mkdtempSync(path.join(tmpdir(), 'first-page-'));
  const write = (file: string, text: string) => writeFileSync(path.join(folder, file), text);
  mkdirSync(path.join(folder, 'assets/assets/fonts'), { recursive: true });
  write('index.html', `<head><script src="/index-1.js" defer></script><script src="/${sharedScript}" defer></script></head>`);
  write('index-1.js', '__d(()=>{},0,[1,2,3]);\n__d(()=>{},1,[]);\n__d(()=>{},2,[]);\n__d(()=>{},3,[]);\n__r(0);\n');
  execFileSync('node', ['--input-type=module', '-e', `(await import('${MODULE}')).speedUpFirstPage('${folder}')`]);
  const scripts = readdirSync(folder).filter((file) => file.startsWith('index-'));
  const texts = Object.fromEntries(scripts.map((file) => [file, readFileSync(path.join(folder, file), 'utf8')]));
  rmSync(folder, { recursive: true });
  return texts;
}

test('the main script gets a new file name if the name of the shared script has changed', () => {
  const [previous, latest] = [build('__common-1.js'), build('__common-2.js')];
  expect(Object.values(latest).join()).toContain('/__common-2.js');
  expect({ ...previous, ...latest }).toEqual({ ...latest, ...previous });
});
