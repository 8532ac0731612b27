import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** The size of every photo in `products/`. */
const PHOTO_SIZE = { width: 600, height: 400 };

/** Returns a photo as a data URL, because an SVG image can't load other files. */
const dataUrlOf = (name: string) =>
  `data:image/webp;base64,${readFileSync(join(__dirname, 'products', `${name}.webp`)).toString('base64')}`;

type Frame = { x: number; y: number; width: number; height: number };

/**
 * Fills a frame with a photo. The photo can be larger than the frame. `attributes` can contain a clip path that hides the parts
 * outside the frame.
 */
export function photo(name: string, { x, y, width, height }: Frame, attributes = ''): string {
  const scale = Math.max(width / PHOTO_SIZE.width, height / PHOTO_SIZE.height);
  const [fullWidth, fullHeight] = [PHOTO_SIZE.width * scale, PHOTO_SIZE.height * scale];
  const position = `x="${(x + (width - fullWidth) / 2).toFixed(1)}" y="${(y + (height - fullHeight) / 2).toFixed(1)}"`;
  return `<g ${attributes}><image ${position} width="${fullWidth.toFixed(1)}" height="${fullHeight.toFixed(1)}" href="${dataUrlOf(name)}"/></g>`;
}

/** Draws a round photo with a border, like a dish on a plate. `id` must be unique in the image. */
export function roundPhoto(id: string, name: string, x: number, y: number, radius: number, border = '#fff'): string {
  const frame = { x: x - radius, y: y - radius, width: radius * 2, height: radius * 2 };
  return (
    `<clipPath id="${id}"><circle cx="${x}" cy="${y}" r="${radius}"/></clipPath><circle cx="${x + radius * 0.03}" cy="${y + radius * 0.06}" r="${radius * 1.05}" fill="#000" opacity=".18"/>` +
    `<circle cx="${x}" cy="${y}" r="${radius * 1.045}" fill="${border}"/>${photo(name, frame, `clip-path="url(#${id})"`)}`
  );
}
