import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const FOLDER = join(__dirname, '../../node_modules/@lobehub/fluent-emoji-3d/assets');

const dataUrls = new Map<string, string | undefined>();

/** Returns the code points of an emoji as in its file name, such as "1f41f". */
export function codeOf(emoji: string): string {
  return [...emoji].map((character) => (character.codePointAt(0) ?? 0).toString(16).padStart(4, '0')).join('-');
}

/** Returns an emoji as a data URL, because an SVG image can't load other files. */
function dataUrlOf(code: string): string | undefined {
  if (!dataUrls.has(code)) {
    const file = [code, `${code}-fe0f`, code.replace(/-fe0f$/, '')]
      .map((name) => join(FOLDER, `${name}.webp`))
      .find((path) => /^[0-9a-f-]+$/.test(code) && existsSync(path));
    if (!file) return undefined;
    dataUrls.set(code, `data:image/webp;base64,${readFileSync(file).toString('base64')}`);
  }
  return dataUrls.get(code);
}

/** An emoji with its centre (`x`, `y`), its size, and its rotation in degrees. */
export type PlacedEmoji = { emoji: string; x: number; y: number; size: number; angle?: number };

/** Draws emojis at their positions. An emoji that is used several times is embedded only once. */
export function drawEmojis(placed: PlacedEmoji[]): string {
  const distinct = [...new Set(placed.map(({ emoji }) => emoji))];
  const symbols = distinct.map((emoji) => {
    const data = dataUrlOf(codeOf(emoji));
    return data ? `<image id="e${codeOf(emoji)}" width="100" height="100" href="${data}"/>` : '';
  });
  const uses = placed.map(({ emoji, x, y, size, angle = 0 }) => {
    const scale = size / 100;
    const transform = `translate(${x} ${y}) rotate(${angle}) scale(${scale}) translate(-50 -50)`;
    return `<use href="#e${codeOf(emoji)}" transform="${transform}"/>`;
  });
  return `<defs>${symbols.join('')}</defs>${uses.join('')}`;
}

/** Returns the emoji that belongs to a file name, if there is an image of it. */
export function emojiOf(code: string): string | undefined {
  const points = code.split('-').map((part) => Number.parseInt(part, 16));
  const isCode = /^[0-9a-f]{4,5}(-[0-9a-f]{4,5})*$/.test(code);
  return isCode && dataUrlOf(code) ? String.fromCodePoint(...points) : undefined;
}
