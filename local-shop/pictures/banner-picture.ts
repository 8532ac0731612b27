import { bannerPictures, type BannerPicture } from '../data/banners';
import { drawEmojis, type Placed } from './emoji';
import { font, gradient, linesOf, svg, text } from './svg';

const INK = '#1A1A1A';

/** Whether white words can be read on a colour. */
function isDark(color: string): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return red * 0.299 + green * 0.587 + blue * 0.114 < 150;
}

/** Who stands beside the picture: on its lower left, and small on its upper right. */
const company: Record<string, [string, string]> = {
  '🐟': ['🍋', '🦐'],
  '🍗': ['🌶️', '🌿'],
  '🎉': ['🍢', '🍤'],
  '🥛': ['🍞', '🥚'],
  '🛵': ['🛍️', '🌿'],
  '👑': ['🐟', '💜'],
  '🌿': ['🐟', '🍗'],
  '🎁': ['🪙', '💜'],
  '🦐': ['🍋', '🌿'],
  '🥩': ['🧄', '🌿'],
  '🌶️': ['🍗', '🧄'],
  '🥚': ['🥚', '🌾'],
  '🎣': ['🐟', '🌊'],
  '🍳': ['🥩', '🧂'],
  '🦞': ['🐠', '🍋'],
  '🧺': ['🐟', '🥦'],
  '❄️': ['🦐', '❄️'],
  '🔥': ['🐟', '🍗'],
  '🐠': ['🦐', '🥦'],
  '🥬': ['🍅', '🥛'],
};

function group(emoji: string, { x, y, size }: Layout['picture']): Placed[] {
  const [left, right] = company[emoji] ?? [];
  const placed: Placed[] = [{ emoji, x, y, size: size * 0.94, turn: -4 }];
  if (right) placed.unshift({ emoji: right, x: x + size * 0.47, y: y - size * 0.38, size: size * 0.3, turn: 14 });
  if (left) placed.push({ emoji: left, x: x - size * 0.42, y: y + size * 0.36, size: size * 0.42, turn: -10 });
  return placed;
}

const wave = (width: number, height: number, color: string) =>
  `<path d="M0 ${height * 0.86}C${width * 0.2} ${height * 0.76} ${width * 0.34} ${height * 0.96} ${width * 0.56} ${height * 0.88}S${width * 0.88} ${height * 0.78} ${width} ${height * 0.88}V${height}H0Z" fill="${color}" opacity=".22"/>`;

type Layout = {
  words: { x: number; y: number; width: number; title: number; line: number; anchor: 'start' | 'middle' };
  picture: { x: number; y: number; size: number };
};

function layoutOf([width, height]: BannerPicture['size']): Layout {
  const middle = width / 2;
  if (width / height >= 1.5) {
    const title = height * (width / height > 2.5 ? 0.2 : 0.165);
    return {
      words: { x: width * 0.06, y: height * 0.5, width: width * (width / height > 2.5 ? 0.56 : 0.5), title, line: title * 0.5, anchor: 'start' },
      picture: { x: width - height * 0.48, y: height * 0.5, size: height * 0.7 },
    };
  }
  const title = width * (height > width * 1.05 ? 0.11 : 0.125);
  return {
    words: { x: middle, y: height * 0.2, width: width * 0.86, title, line: title * 0.52, anchor: 'middle' },
    picture: { x: middle, y: height * (height > width * 1.3 ? 0.56 : 0.65), size: width * (height > width * 1.3 ? 0.68 : 0.56) },
  };
}

export function drawBanner({ title, line, emoji, colors: [from, to], size }: Omit<BannerPicture, 'name'>): string {
  const [width, height] = size;
  const { words, picture } = layoutOf(size);
  const fill = isDark(from) ? '#fff' : INK;
  const lines = linesOf(title, words.title, words.width);
  const under = linesOf(line, words.line, words.width);
  const leading = words.title * 1.08;
  const block = lines.length * leading + under.length * words.line * 1.4;
  const top = words.y - block / 2 + words.title * 0.85;
  const spoken =
    lines.map((each, index) => text(words.x, top + index * leading, each, { size: words.title, fill, anchor: words.anchor })).join('') +
    under
      .map((each, index) =>
        text(words.x, top + (lines.length - 1) * leading + words.line * (1.85 + index * 1.35), each, {
          size: words.line, weight: 500, fill, anchor: words.anchor, opacity: 0.95,
        }),
      )
      .join('');
  return svg(
    width,
    height,
    `<defs>${gradient('ground', from, blend(from, to, 0.6), 'across')}<radialGradient id="glow"><stop offset=".35" stop-color="${to}" stop-opacity=".85"/><stop offset="1" stop-color="${to}" stop-opacity="0"/></radialGradient></defs>${font(500, 700)}<rect width="${width}" height="${height}" fill="url(#ground)"/>` +
      wave(width, height, to) +
      `<circle cx="${picture.x}" cy="${picture.y}" r="${picture.size * 0.72}" fill="url(#glow)"/>` +
      `<ellipse cx="${picture.x - picture.size * 0.08}" cy="${picture.y + picture.size * 0.49}" rx="${picture.size * 0.46}" ry="${picture.size * 0.05}" fill="#000" opacity=".14"/>` +
      drawEmojis(group(emoji, picture)) +
      spoken,
  );
}

function blend(from: string, to: string, share: number): string {
  const channel = (color: string, at: number) => Number.parseInt(color.slice(at, at + 2), 16);
  const mixed = [1, 3, 5].map((at) => Math.round(channel(from, at) * (1 - share) + channel(to, at) * share));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

export function bannerPicture(name: string): string | undefined {
  const banner = bannerPictures.find((each) => each.name === name);
  return banner && drawBanner(banner);
}
