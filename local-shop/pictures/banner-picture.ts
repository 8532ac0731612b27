import { bannerPictures, type BannerPicture } from '../data/banners';
import { photo, roundPhoto } from './photo';
import { font, svg, text, wrapText, type TextStyle } from './svg';

const DARK_TEXT = '#1A1A1A';

/** Returns whether white text is readable on a colour. */
function isDark(color: string): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return red * 0.299 + green * 0.587 + blue * 0.114 < 150;
}

const textColorOn = (color: string) => (isDark(color) ? '#fff' : DARK_TEXT);

type TextBlock = { x: number; y: number; width: number; size: number; fill: string; anchor?: TextStyle['anchor'] };

/** Draws the title and the subtitle below it. Also returns the `y` at which they end. */
function titleBlock({ title, subtitle }: Pick<BannerPicture, 'title' | 'subtitle'>, { x, y, width, size, fill, anchor }: TextBlock) {
  const titleLines = wrapText(title, size, width);
  const subtitleLines = wrapText(subtitle, size * 0.48, width);
  const titleBottom = y + titleLines.length * size * 1.04;
  const texts = [
    ...titleLines.map((each, index) => text(x, y + (index + 0.82) * size * 1.04, each, { size, fill, anchor })),
    ...subtitleLines.map((each, index) =>
      text(x, titleBottom + size * (0.56 + index * 0.62), each, { size: size * 0.48, weight: 500, fill, anchor, opacity: 0.92 }),
    ),
  ];
  return { svg: texts.join(''), bottom: titleBottom + size * (0.24 + subtitleLines.length * 0.62) };
}

/** Returns `size`, or a smaller font size if the title doesn't fit into two lines. */
function fontSizeFor(title: string, size: number, width: number): number {
  const isTooLarge = wrapText(title, size, width).length > 2 || title.split(' ').some((word) => word.length * size * 0.56 > width);
  return isTooLarge && size > 12 ? fontSizeFor(title, size * 0.93, width) : size;
}

/** Draws a button. It is only part of the image: the app decides which part of a banner reacts to taps. */
function buttonShape(label: string, x: number, y: number, size: number, color: string, anchor: TextStyle['anchor'] = 'start'): string {
  const width = label.length * size * 0.56 + size * 1.7;
  const left = anchor === 'middle' ? x - width / 2 : x;
  return (
    `<rect x="${left}" y="${y}" width="${width}" height="${size * 2}" rx="${size}" fill="${color}"/>` +
    text(left + width / 2, y + size * 1.36, label, { size, fill: textColorOn(color), anchor: 'middle' })
  );
}

function badgeShape(label: string, x: number, y: number, radius: number, color: string): string {
  const [firstWord = '', ...otherWords] = label.split(' ');
  return (
    `<g transform="translate(${x} ${y}) rotate(-10)"><circle r="${radius}" fill="${color}"/><circle r="${radius * 0.88}" fill="none" stroke="${textColorOn(color)}" stroke-width="2" stroke-dasharray="2 6" stroke-linecap="round" opacity=".7"/>` +
    `${text(0, radius * 0.12, firstWord, { size: radius * 0.7, fill: textColorOn(color), anchor: 'middle' })}${text(0, radius * 0.56, otherWords.join(' '), { size: radius * 0.38, fill: textColorOn(color), anchor: 'middle' })}</g>`
  );
}

/** Draws a wide banner, with the text on the left and one or two round photos on the right. */
function wideBanner({ title, subtitle, photos, colors: [ground, accent], button, badge, size: [width, height] }: BannerDesign): string {
  const isStrip = width / height > 2.5;
  const radius = height * (isStrip ? 0.66 : 0.56);
  const [x, y] = [width - radius * (isStrip ? 0.86 : 0.74), height * 0.5];
  const fill = textColorOn(ground);
  const textWidth = x - radius * (isStrip ? 1.2 : 1.06) - width * 0.055;
  const size = fontSizeFor(title, height * (isStrip ? 0.19 : 0.155), textWidth);
  const { bottom: textHeight } = titleBlock({ title, subtitle }, { x: 0, y: 0, width: textWidth, size, fill });
  const top = (height - textHeight - (button ? size * 1.5 : 0)) / 2;
  const texts = titleBlock({ title, subtitle }, { x: width * 0.055, y: top, width: textWidth, size, fill });
  const [main = '', small] = photos;
  return (
    `<circle cx="${x}" cy="${y}" r="${radius * 1.28}" fill="${accent}" opacity=".22"/><circle cx="${x}" cy="${y}" r="${radius * 1.14}" fill="${accent}" opacity=".35"/>` +
    roundPhoto('main', main, x, y, radius) +
    (small ? roundPhoto('small', small, x - radius * 0.86, height * 0.82, radius * 0.36) : '') +
    (badge ? badgeShape(badge, x - radius * 0.8, height * 0.2, height * 0.13, accent) : '') +
    texts.svg +
    (button ? buttonShape(button, width * 0.055, texts.bottom + size * 0.18, size * 0.44, accent) : '')
  );
}

/** Draws a square banner that is filled by one photo, with the text on the dark lower part. */
function squareBanner({
  title,
  subtitle,
  photos: [main = ''],
  colors: [ground, accent],
  badge,
  size: [width, height],
}: BannerDesign): string {
  const size = width * 0.125;
  const { bottom: textHeight } = titleBlock({ title, subtitle }, { x: 0, y: 0, width: width * 0.86, size, fill: '#fff' });
  const top = height - textHeight - width * 0.05;
  return (
    `<defs><linearGradient id="dusk" x2="0" y2="1"><stop offset=".3" stop-color="${ground}" stop-opacity="0"/><stop offset=".82" stop-color="${ground}" stop-opacity=".92"/></linearGradient></defs>` +
    photo(main, { x: 0, y: 0, width, height }) +
    `<rect width="${width}" height="${height}" fill="url(#dusk)"/>` +
    (badge ? badgeShape(badge, width * 0.82, width * 0.18, width * 0.13, accent) : '') +
    titleBlock({ title, subtitle }, { x: width * 0.07, y: top, width: width * 0.86, size, fill: '#fff' }).svg
  );
}

/** Draws a tall banner: the text at the top, and below it a large round photo with up to two smaller ones. */
function tallBanner({
  title,
  subtitle,
  photos,
  colors: [ground, accent],
  button,
  hasPromoCode,
  size: [width, height],
}: BannerDesign): string {
  const fill = textColorOn(ground);
  const size = width * 0.118;
  const middle = width / 2;
  const texts = titleBlock({ title, subtitle }, { x: middle, y: height * 0.1, width: width * 0.86, size, fill, anchor: 'middle' });
  const [main = '', left, right] = photos;
  const freeHeight = height - texts.bottom - (button ? size * 1.9 : 0);
  const radius = Math.min(width * 0.42, freeHeight * 0.4);
  const y = texts.bottom + freeHeight * 0.5;
  return (
    `<circle cx="${middle}" cy="${y}" r="${radius * 1.45}" fill="${accent}" opacity=".16"/><circle cx="${middle}" cy="${y}" r="${radius * 1.22}" fill="${accent}" opacity=".28"/>` +
    roundPhoto('main', main, middle, y, radius) +
    (left ? roundPhoto('left', left, width * 0.16, y + radius * 0.92, radius * 0.42) : '') +
    (right ? roundPhoto('right', right, width * 0.86, y - radius * 0.82, radius * 0.36) : '') +
    texts.svg +
    (button
      ? buttonShape(
          button,
          hasPromoCode ? width * 0.07 : middle,
          hasPromoCode ? height * 0.885 : height - size * 1.7,
          size * 0.46,
          accent,
          hasPromoCode ? 'start' : 'middle',
        )
      : '')
  );
}

type BannerDesign = Omit<BannerPicture, 'name'>;

function contentOf(banner: BannerDesign): string {
  const [width, height] = banner.size;
  if (width / height >= 1.5) return wideBanner(banner);
  return height / width > 1.1 ? tallBanner(banner) : squareBanner(banner);
}

const darker = (color: string) =>
  `#${[1, 3, 5]
    .map((at) =>
      Math.round(Number.parseInt(color.slice(at, at + 2), 16) * 0.78)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

export function drawBanner(banner: BannerDesign): string {
  const {
    colors: [ground],
    size: [width, height],
    headroom = 0,
  } = banner;
  const content = contentOf({ ...banner, size: [width, height - headroom] });
  return svg(
    width,
    height,
    `<defs><linearGradient id="ground" x2="1" y2="1"><stop offset="0" stop-color="${ground}"/><stop offset="1" stop-color="${darker(ground)}"/></linearGradient></defs>${font(500, 700)}` +
      `<rect width="${width}" height="${height}" fill="url(#ground)"/><g transform="translate(0 ${headroom})">${content}</g>`,
  );
}

export function bannerPicture(name: string): string | undefined {
  const banner = bannerPictures.find((each) => each.name === name);
  return banner && drawBanner(banner);
}
