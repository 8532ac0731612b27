import { readFileSync } from 'node:fs';
import { join } from 'node:path';

export function svg(width: number, height: number, body: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`;
}

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/** Escapes a text for SVG and HTML. */
export const escaped = (text: string) => text.replaceAll(/[&<>"]/g, (character) => ENTITIES[character] ?? character);

const weights = { 500: 'Medium', 700: 'Bold' } as const;
type Weight = keyof typeof weights;

const fontFaces = new Map<Weight, string>();

/** Returns CSS that embeds the app's font, because an SVG image can't load other files. */
export function font(...wanted: Weight[]): string {
  const rules = wanted.map((weight) => {
    const known = fontFaces.get(weight);
    if (known) return known;
    const file = readFileSync(join(__dirname, `../../assets/fonts/Orkney-${weights[weight]}.ttf`)).toString('base64');
    const face = `@font-face{font-family:Orkney;font-weight:${weight};src:url(data:font/ttf;base64,${file})}`;
    fontFaces.set(weight, face);
    return face;
  });
  return `<style>${rules.join('')}text{font-family:Orkney,'Avenir Next','Segoe UI',sans-serif}</style>`;
}

export type TextStyle = { size: number; weight?: Weight; fill?: string; anchor?: 'start' | 'middle'; opacity?: number };

export function text(
  x: number,
  y: number,
  content: string,
  { size, weight = 700, fill = '#fff', anchor = 'start', opacity = 1 }: TextStyle,
): string {
  return `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${fill}" text-anchor="${anchor}" opacity="${opacity}">${escaped(content)}</text>`;
}

/** The average width of a letter, relative to the font size. */
const LETTER_WIDTH = 0.53;

/** Breaks a text into lines that fit the width. Keeps "AM" and "PM" on the line of their time. */
export function wrapText(content: string, size: number, width: number): string[] {
  const lines: string[] = [];
  for (const word of content.replaceAll(/ (?=[AP]M\b)/g, '\u00a0').split(' ')) {
    const last = lines.at(-1);
    if (last !== undefined && (last.length + 1 + word.length) * size * LETTER_WIDTH <= width) lines[lines.length - 1] = `${last} ${word}`;
    else lines.push(word);
  }
  return lines;
}

export function gradient(id: string, from: string, to: string, direction: 'down' | 'across' | 'glow' = 'down'): string {
  const stops = `<stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/>`;
  if (direction === 'glow') return `<radialGradient id="${id}" cx=".5" cy=".42" r=".75">${stops}</radialGradient>`;
  return `<linearGradient id="${id}" x1="0" y1="0" x2="${direction === 'across' ? 1 : 0}" y2="1">${stops}</linearGradient>`;
}
