import { bannerPictures, type BannerPicture } from '../data/banners';
import { photograph, plate } from './photograph';
import { font, linesOf, svg, text, type TextStyle } from './svg';

const INK = '#1A1A1A';

/** Returns whether white text is readable on a colour. */
function isDark(color: string): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return red * 0.299 + green * 0.587 + blue * 0.114 < 150;
}

const inkOn = (color: string) => (isDark(color) ? '#fff' : INK);

type Block = { x: number; y: number; width: number; size: number; fill: string; anchor?: TextStyle['anchor'] };

/** Draws the title and the line below it. Also returns where they end. */
function words({ title, line }: Pick<BannerPicture, 'title' | 'line'>, { x, y, width, size, fill, anchor }: Block) {
  const titles = linesOf(title, size, width);
  const lines = linesOf(line, size * 0.48, width);
  const under = y + titles.length * size * 1.04;
  const drawn = [
    ...titles.map((each, index) => text(x, y + (index + 0.82) * size * 1.04, each, { size, fill, anchor })),
    ...lines.map((each, index) =>
      text(x, under + size * (0.56 + index * 0.62), each, { size: size * 0.48, weight: 500, fill, anchor, opacity: 0.92 }),
    ),
  ];
  return { drawn: drawn.join(''), bottom: under + size * (0.24 + lines.length * 0.62) };
}

/** Returns the largest font size, up to `size`, at which the title fits into two lines. */
function fitting(title: string, size: number, width: number): number {
  const isTooLarge = linesOf(title, size, width).length > 2 || title.split(' ').some((word) => word.length * size * 0.56 > width);
  return isTooLarge && size > 12 ? fitting(title, size * 0.93, width) : size;
}

/** Draws a button. The button is only part of the image, because a tap anywhere on the banner has the same effect. */
function pill(label: string, x: number, y: number, size: number, color: string, anchor: TextStyle['anchor'] = 'start'): string {
  const width = label.length * size * 0.56 + size * 1.7;
  const left = anchor === 'middle' ? x - width / 2 : x;
  return (
    `<rect x="${left}" y="${y}" width="${width}" height="${size * 2}" rx="${size}" fill="${color}"/>` +
    text(left + width / 2, y + size * 1.36, label, { size, fill: inkOn(color), anchor: 'middle' })
  );
}

function badge(label: string, x: number, y: number, radius: number, color: string): string {
  const [number = '', ...rest] = label.split(' ');
  return (
    `<g transform="translate(${x} ${y}) rotate(-10)"><circle r="${radius}" fill="${color}"/><circle r="${radius * 0.88}" fill="none" stroke="${inkOn(color)}" stroke-width="2" stroke-dasharray="2 6" stroke-linecap="round" opacity=".7"/>` +
    `${text(0, radius * 0.12, number, { size: radius * 0.7, fill: inkOn(color), anchor: 'middle' })}${text(0, radius * 0.56, rest.join(' '), { size: radius * 0.38, fill: inkOn(color), anchor: 'middle' })}</g>`
  );
}

/** Draws a wide banner: the text on the left, and on the right a large dish that the edge cuts off, with a small dish in front. */
function besideDish({ title, line, photos, colors: [ground, accent], button, mark, size: [width, height] }: Drawn): string {
  const isStrip = width / height > 2.5;
  const radius = height * (isStrip ? 0.66 : 0.56);
  const [x, y] = [width - radius * (isStrip ? 0.86 : 0.74), height * 0.5];
  const fill = inkOn(ground);
  const room = x - radius * (isStrip ? 1.2 : 1.06) - width * 0.055;
  const size = fitting(title, height * (isStrip ? 0.19 : 0.155), room);
  const measure = words({ title, line }, { x: 0, y: 0, width: room, size, fill });
  const top = (height - measure.bottom - (button ? size * 1.5 : 0)) / 2;
  const spoken = words({ title, line }, { x: width * 0.055, y: top, width: room, size, fill });
  const [main = '', small] = photos;
  return (
    `<circle cx="${x}" cy="${y}" r="${radius * 1.28}" fill="${accent}" opacity=".22"/><circle cx="${x}" cy="${y}" r="${radius * 1.14}" fill="${accent}" opacity=".35"/>` +
    plate('main', main, x, y, radius) +
    (small ? plate('small', small, x - radius * 0.86, height * 0.82, radius * 0.36) : '') +
    (mark ? badge(mark, x - radius * 0.8, height * 0.2, height * 0.13, accent) : '') +
    spoken.drawn +
    (button ? pill(button, width * 0.055, spoken.bottom + size * 0.18, size * 0.44, accent) : '')
  );
}

/** Draws a banner that is filled by one photo, with the text on the dark lower part. */
function overDish({ title, line, photos: [main = ''], colors: [ground, accent], mark, size: [width, height] }: Drawn): string {
  const size = width * 0.125;
  const measure = words({ title, line }, { x: 0, y: 0, width: width * 0.86, size, fill: '#fff' });
  const top = height - measure.bottom - width * 0.05;
  return (
    `<defs><linearGradient id="dusk" x2="0" y2="1"><stop offset=".3" stop-color="${ground}" stop-opacity="0"/><stop offset=".82" stop-color="${ground}" stop-opacity=".92"/></linearGradient></defs>` +
    photograph(main, { x: 0, y: 0, width, height }) +
    `<rect width="${width}" height="${height}" fill="url(#dusk)"/>` +
    (mark ? badge(mark, width * 0.82, width * 0.18, width * 0.13, accent) : '') +
    words({ title, line }, { x: width * 0.07, y: top, width: width * 0.86, size, fill: '#fff' }).drawn
  );
}

/** Draws a tall banner: the text at the top, and below it a large dish with smaller dishes around it. */
function aboveDishes({ title, line, photos, colors: [ground, accent], button, hasCode, size: [width, height] }: Drawn): string {
  const fill = inkOn(ground);
  const size = width * 0.118;
  const middle = width / 2;
  const spoken = words({ title, line }, { x: middle, y: height * 0.1, width: width * 0.86, size, fill, anchor: 'middle' });
  const [main = '', left, right] = photos;
  const room = height - spoken.bottom - (button ? size * 1.9 : 0);
  const radius = Math.min(width * 0.42, room * 0.4);
  const y = spoken.bottom + room * 0.5;
  return (
    `<circle cx="${middle}" cy="${y}" r="${radius * 1.45}" fill="${accent}" opacity=".16"/><circle cx="${middle}" cy="${y}" r="${radius * 1.22}" fill="${accent}" opacity=".28"/>` +
    plate('main', main, middle, y, radius) +
    (left ? plate('left', left, width * 0.16, y + radius * 0.92, radius * 0.42) : '') +
    (right ? plate('right', right, width * 0.86, y - radius * 0.82, radius * 0.36) : '') +
    spoken.drawn +
    (button
      ? pill(
          button,
          hasCode ? width * 0.07 : middle,
          hasCode ? height * 0.885 : height - size * 1.7,
          size * 0.46,
          accent,
          hasCode ? 'start' : 'middle',
        )
      : '')
  );
}

type Drawn = Omit<BannerPicture, 'name'>;

function bodyOf(banner: Drawn): string {
  const [width, height] = banner.size;
  if (width / height >= 1.5) return besideDish(banner);
  return height / width > 1.1 ? aboveDishes(banner) : overDish(banner);
}

const deeper = (color: string) =>
  `#${[1, 3, 5]
    .map((at) =>
      Math.round(Number.parseInt(color.slice(at, at + 2), 16) * 0.78)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

export function drawBanner(banner: Drawn): string {
  const {
    colors: [ground],
    size: [width, height],
    headroom = 0,
  } = banner;
  const body = bodyOf({ ...banner, size: [width, height - headroom] });
  return svg(
    width,
    height,
    `<defs><linearGradient id="ground" x2="1" y2="1"><stop offset="0" stop-color="${ground}"/><stop offset="1" stop-color="${deeper(ground)}"/></linearGradient></defs>${font(500, 700)}` +
      `<rect width="${width}" height="${height}" fill="url(#ground)"/><g transform="translate(0 ${headroom})">${body}</g>`,
  );
}

export function bannerPicture(name: string): string | undefined {
  const banner = bannerPictures.find((each) => each.name === name);
  return banner && drawBanner(banner);
}
