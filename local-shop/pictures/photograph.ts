import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** The size of every file in `products/`. */
export const PHOTOGRAPH = { width: 600, height: 400 };

/** Returns a photo as a data URL, because an SVG image can't load other files. */
const dataOf = (name: string) => `data:image/webp;base64,${readFileSync(join(__dirname, 'products', `${name}.webp`)).toString('base64')}`;

type Frame = { x: number; y: number; width: number; height: number };

/**
 * Fills a frame with a photo. Unless the frame fills the image, `attributes` must contain a clip path that hides what extends
 * beyond the frame.
 */
export function photograph(name: string, { x, y, width, height }: Frame, attributes = ''): string {
  const scale = Math.max(width / PHOTOGRAPH.width, height / PHOTOGRAPH.height);
  const [drawnWidth, drawnHeight] = [PHOTOGRAPH.width * scale, PHOTOGRAPH.height * scale];
  const place = `x="${(x + (width - drawnWidth) / 2).toFixed(1)}" y="${(y + (height - drawnHeight) / 2).toFixed(1)}"`;
  return `<g ${attributes}><image ${place} width="${drawnWidth.toFixed(1)}" height="${drawnHeight.toFixed(1)}" href="${dataOf(name)}"/></g>`;
}

/** Draws a round photo, like a plate. */
export function plate(id: string, name: string, x: number, y: number, radius: number, rim = '#fff'): string {
  const frame = { x: x - radius, y: y - radius, width: radius * 2, height: radius * 2 };
  return (
    `<clipPath id="${id}"><circle cx="${x}" cy="${y}" r="${radius}"/></clipPath><circle cx="${x + radius * 0.03}" cy="${y + radius * 0.06}" r="${radius * 1.05}" fill="#000" opacity=".18"/>` +
    `<circle cx="${x}" cy="${y}" r="${radius * 1.045}" fill="${rim}"/>${photograph(name, frame, `clip-path="url(#${id})"`)}`
  );
}
