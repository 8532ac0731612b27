/*
 * Draws the pictures of products as SVG text, without photos. The product data is expanded once,
 * when the module loads, into a map that holds each product and each of its cuts by id and by
 * hyphenated name. A request looks up its key there; the category then chooses the scene, while
 * name and emojis choose what lies on it. The layers are painted from back to front: ground,
 * scene, subject, garnish. Gradients and filters are defined once per picture and used by id, so
 * the helpers here yield fragments that work only inside that picture.
 */
import { productData, type ProductData } from '../data/products';
import { chance } from '../world/geometry';
import { drawEmojis, type Placed } from './emoji';
import { gradient, svg } from './svg';

const WIDTH = 480;
const HEIGHT = 320;
const MIDDLE = WIDTH / 2;

/**
 * `ground` holds the two colours of the background gradient. `draw` makes what lies under the
 * product, `garnish` is finished markup that is painted over it.
 */
type Scene = { ground: [string, string]; draw(seed: string): string; garnish: string };

/**
 * The blur comes from the filter `soft`, which `pictureOf` defines, so a shadow must be part of a
 * picture made there.
 */
const shadow = (x: number, y: number, rx: number, ry: number, opacity = 0.16) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="#3A2A1A" opacity="${opacity}" filter="url(#soft)"/>`;

/**
 * Drawn around 0,0 with a radius of 32, so dividing by 64 makes `size` the diameter in the
 * picture. One wedge is turned in steps of 60 degrees to fill the circle.
 */
const lemon = (x: number, y: number, size: number, turn = 0) => {
  const wedges = [0, 60, 120, 180, 240, 300].map((angle) => `<path d="M0-3L-8-21Q0-26 8-21Z" transform="rotate(${angle})" fill="#FFD94A"/>`);
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 64})"><circle r="32" fill="#F6B81C"/><circle r="28" fill="#FFF8DA"/>${wedges.join('')}</g>`;
};

/**
 * The stem and leaves are placed around 0,0 so that `turn` rotates the sprig about its middle. The
 * leaves share one outline and differ in position, angle and colour.
 */
const herb = (x: number, y: number, size: number, turn = 0) => {
  const leaf = 'M0 0C-11-7-13-22 0-32C13-22 11-7 0 0Z';
  const leaves = [[0, -22, 0, '#4E9A3F'], [-2, -12, -58, '#3C8031'], [2, -12, 58, '#6DB55C'], [-1, 2, -70, '#5CA84C'], [1, 2, 70, '#3C8031']] as const;
  const drawn = leaves.map(([lx, ly, angle, fill]) => `<path d="${leaf}" transform="translate(${lx} ${ly}) rotate(${angle}) scale(.8)" fill="${fill}"/>`);
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 60})"><path d="M0 24V-24" stroke="#2F6A26" stroke-width="3" stroke-linecap="round"/>${drawn.join('')}</g>`;
};

/**
 * Spreads 34 pieces evenly by angle around an ellipse and varies their distance, size and turn.
 * The letters r, s and t give each of these its own key, so that they don't vary together. If
 * `chance` returns 0.5 for piece 0, its reach is 0.87, so it lies at 390,196 with a size of 27 and
 * a turn of 45 degrees.
 */
function crushedIce(seed: string): string {
  let pieces = '';
  for (let index = 0; index < 34; index += 1) {
    const angle = (index / 34) * Math.PI * 2;
    const reach = 0.72 + chance(`${seed}r${index}`) * 0.3;
    const x = MIDDLE + Math.cos(angle) * 172 * reach;
    const y = 196 + Math.sin(angle) * 74 * reach;
    const size = 18 + chance(`${seed}s${index}`) * 18;
    const turn = Math.round(chance(`${seed}t${index}`) * 90);
    // The piece is moved to its place first, so its squares below are drawn around 0,0 and turn
    // about their own middle.
    const place = `translate(${x.toFixed(0)} ${y.toFixed(0)}) rotate(${turn})`;
    const half = size / 2;
    pieces += `<g transform="${place}"><rect x="${-half}" y="${-half}" width="${size}" height="${size}" rx="5" fill="#D3EDF6" opacity=".92"/><rect x="${-half + 2}" y="${-half + 2}" width="${size * 0.7}" height="${size * 0.6}" rx="4" fill="#fff" opacity=".8"/></g>`;
  }
  return pieces;
}

/**
 * The coordinates are fixed for a picture of 480 by 320 and match the positions in `layouts` and
 * `subjectOf`; changing the size means moving them all.
 */
const scenes: Record<'ice' | 'board' | 'plate' | 'cloth', Scene> = {
  ice: {
    ground: ['#F3FBFE', '#BFE2EE'],
    draw: (seed) => `${shadow(MIDDLE, 216, 196, 78)}<ellipse cx="${MIDDLE}" cy="200" rx="192" ry="84" fill="#F9FDFF"/>${crushedIce(seed)}`,
    garnish: lemon(392, 214, 62, 12) + herb(88, 214, 62, -48),
  },
  board: {
    ground: ['#FFF9F1', '#F1DAC0'],
    draw: () =>
      `${shadow(MIDDLE, 226, 190, 66)}<g transform="rotate(-3 240 190)"><rect x="62" y="104" width="356" height="168" rx="30" fill="#B9783F"/><rect x="62" y="98" width="356" height="166" rx="30" fill="#DDA36B"/>` +
      '<path d="M84 134H396M74 166H406M74 198H406M84 230H396" stroke="#CF9158" stroke-width="4" stroke-linecap="round" opacity=".7"/><circle cx="392" cy="124" r="10" fill="#FBEAD7"/></g>',
    garnish: `${herb(96, 220, 66, -34)}<circle cx="372" cy="232" r="5" fill="#5B3A22"/><circle cx="388" cy="222" r="4" fill="#5B3A22"/><circle cx="360" cy="222" r="4" fill="#7A4A2A"/>`,
  },
  plate: {
    ground: ['#FFF6E6', '#FBD3A4'],
    draw: () =>
      `${shadow(MIDDLE, 218, 186, 74)}<ellipse cx="${MIDDLE}" cy="200" rx="184" ry="82" fill="#3F4750"/><ellipse cx="${MIDDLE}" cy="196" rx="184" ry="82" fill="#5A646F"/><ellipse cx="${MIDDLE}" cy="196" rx="150" ry="64" fill="#4B545E"/>`,
    garnish: lemon(372, 214, 54, 20) + herb(112, 214, 56, -40),
  },
  cloth: {
    ground: ['#FCFEF8', '#D9EBC8'],
    draw: () => `<ellipse cx="${MIDDLE}" cy="168" rx="176" ry="132" fill="#fff" opacity=".6"/>${shadow(MIDDLE, 240, 132, 24, 0.2)}`,
    garnish: '',
  },
};

/** Soft grounds for the daily store and the shelf goods, by their category. */
const clothGrounds: Record<number, [string, string]> = {
  71: ['#FCFEFF', '#CFE3F7'],
  72: ['#FFFDF2', '#FBE7A8'],
  73: ['#FFF5F0', '#F9CDB8'],
  74: ['#FFFAF0', '#FFDDA6'],
  75: ['#FBF8F3', '#E6D8C2'],
  81: ['#FFFCF5', '#F4E2C0'],
  91: ['#FFF7F2', '#F8CFBC'],
  98: ['#FBF8FF', '#DCCBEF'],
};

/**
 * The order of the tests matters: 41 to 49 lie on ice, 51 to 69 on the board, 71 to 79 and 95 on
 * the plate. Everything else, including 50 and 70, lies on the cloth.
 */
function sceneOf(category: number): Scene {
  if (category >= 41 && category < 50) return scenes.ice;
  if (category >= 51 && category < 70) return scenes.board;
  if ((category >= 71 && category < 80) || category === 95) return scenes.plate;
  // Categories from 700 up take their ground from their leading digits: 712 becomes 71 and gets
  // the pale blue one. Category 71 itself never gets here, because it has returned the plate
  // above. Keys without an entry keep the cloth's own ground.
  const key = category >= 700 ? Math.floor(category / 10) : category;
  return { ...scenes.cloth, ground: clothGrounds[key] ?? scenes.cloth.ground };
}

/** How pieces lie: across, down, size, turn. */
const layouts: [number, number, number, number][][] = [
  [[240, 148, 236, 0]],
  [[178, 150, 184, -8], [304, 162, 184, 10]],
  [[152, 170, 158, -14], [330, 170, 158, 14], [240, 138, 178, 0]],
];

/** What is sold by the handful looks poor alone. */
const PIECES: Record<string, number> = {
  '🦐': 3, '🍤': 3, '🍗': 3, '🍖': 2, '🥚': 3, '🦪': 3, '🥩': 2, '🍢': 2, '🌭': 2, '🥟': 3, '🍅': 3, '🧅': 3, '🥔': 3, '🥕': 2, '🥒': 2,
  '🧄': 3, '🌶️': 3, '🫚': 2, '🍎': 3, '🥭': 2, '🍊': 3, '🥥': 2, '🍪': 3, '🍫': 1,
};

/**
 * Takes the same four values as an entry of `layouts`, so that pieces can be placed like emojis.
 */
type Piece = (x: number, y: number, size: number, turn: number) => string;

/**
 * `drawn` must be centred on 0,0, since scaling and turning happen around that point. A size of
 * 100 leaves it as drawn; 156 enlarges it 1.56 times.
 */
const placedAt = (x: number, y: number, size: number, turn: number, drawn: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 100})">${drawn}</g>`;

/** Cut fish and boneless meat, which no emoji shows. */
const slice: Piece = (...place) =>
  placedAt(
    ...place,
    '<path d="M-46 4C-48-28-22-44 4-43C34-42 50-22 47 8C45 32 26 42 14 36C4 30-6 30-16 36C-30 43-45 30-46 4Z" fill="#7E97A6"/>' +
      '<path d="M-41 3C-43-24-20-38 4-37.500C30-37 45-19 42 7C40 27 26 36 15 30C4 24-8 24-18 30C-30 36-40 26-41 3Z" fill="#FFDCCF"/>' +
      '<path d="M-30-4C-24-22-8-28 0-28M30-6C26-20 14-27 6-28M-31 10C-20 0-12-2-4-2M31 10C22 2 14-1 8-2" fill="none" stroke="#F3AE9B" stroke-width="4" stroke-linecap="round"/><circle cx="1" cy="-4" r="6" fill="#fff" stroke="#F0B7A5" stroke-width="2"/>',
  );

/**
 * Returns a piece in the given colours. The rim is painted first and reaches lower than the flesh,
 * which leaves a visible edge that looks like thickness.
 */
const filletOf =
  (rim: string, flesh: string, fibres: string): Piece =>
  (...place) =>
    placedAt(
      ...place,
      `<path d="M-60 6C-50-22-8-30 30-24C52-20 66-8 64 4C62 20 34 28 0 28C-30 28-62 24-60 6Z" fill="${rim}"/>` +
        `<path d="M-58 2C-48-24-8-32 30-26C52-22 64-10 62 0C58 14 32 21 0 21C-30 21-60 18-58 2Z" fill="${flesh}"/>` +
        `<path d="M-36 8L-24-16M-16 12L-4-20M6 14L17-21M28 12L37-17" stroke="${fibres}" stroke-width="4" stroke-linecap="round" opacity=".75"/>`,
    );

const fillet = filletOf('#E9B7A2', '#FFE3D6', '#fff');
const salmon = filletOf('#E2673F', '#FF9368', '#FFD3BF');
const breast = filletOf('#EBA394', '#FBCDBF', '#FCD5C9');

/**
 * Paints the inside of the bowl, then 26 overlapping lumps, then the front of the bowl, which
 * hides the lower edge of the mound. Even lumps take the colour `lumps`, odd ones `filling`. The
 * keys for `chance` contain no product, so the mound doesn't depend on what is in the bowl.
 */
function bowlOf(filling: string, lumps: string): string {
  let mound = '';
  for (let index = 0; index < 26; index += 1) {
    const x = MIDDLE + (chance(`x${index}`) - 0.5) * 150;
    const y = 126 + (chance(`y${index}`) - 0.5) * 34;
    mound += `<ellipse cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" rx="${14 + (index % 4) * 3}" ry="9" fill="${index % 2 ? filling : lumps}"/>`;
  }
  return (
    `<ellipse cx="${MIDDLE}" cy="128" rx="112" ry="36" fill="#E3E9ED"/><ellipse cx="${MIDDLE}" cy="129" rx="102" ry="30" fill="${filling}"/>${mound}` +
    '<path d="M128 130C130 196 170 236 240 236C310 236 350 196 352 130C340 158 290 166 240 166C190 166 140 158 128 130Z" fill="#F7FAFB"/>' +
    '<path d="M150 172C168 214 200 232 240 234C200 222 176 204 166 176Z" fill="#DCE5EA"/>'
  );
}

/** Looks that differ from the emoji's own, by the name of the product; the first that fits. */
const bowls: [RegExp, string, string][] = [
  [/mince/i, '#E98A80', '#F4ABA1'],
  [/liver/i, '#8E3B36', '#A94F47'],
  [/curd/i, '#FFFFFF', '#F6F3EA'],
  [/batter/i, '#FBF3DD', '#FFFDF2'],
];

/** Turn of the hue in degrees, saturation, brightness: fish are silver, red or golden rather than blue. */
const tints: [RegExp, number, number, number][] = [
  [/red snapper|fish fry/i, 150, 1, 1.05],
  [/rohu|catla/i, 190, 0.5, 1.1],
  [/pomfret/i, 0, 0.22, 1.25],
  [/tilapia/i, 165, 0.5, 1.1],
  [/pearl spot/i, 250, 0.4, 1.1],
  [/mackerel|sardine/i, -30, 0.45, 1.08],
  [/white eggs/i, 0, 0.12, 1.35],
  [/quail/i, 0, 0.4, 1.1],
  [/seer|tuna|barramundi|anchovy|basa/i, 0, 0.38, 1.12],
];

/**
 * Returns the definition of the filter `tint`, or an empty string if no pattern fits. `pictureOf`
 * puts it into the picture and `subjectOf` refers to it, so both must pass the same name.
 */
function tintOf(name: string): string {
  const [, turn, saturation, light] = tints.find(([pattern]) => pattern.test(name)) ?? [];
  // Compared with undefined because 0 is a real turn: pomfret keeps its hue and only loses
  // saturation.
  if (turn === undefined) return '';
  const channels = ['R', 'G', 'B'].map((channel) => `<feFunc${channel} type="linear" slope="${light}"/>`).join('');
  return `<filter id="tint" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${turn}"/><feColorMatrix type="saturate" values="${saturation}"/><feComponentTransfer>${channels}</feComponentTransfer></filter>`;
}

/**
 * Chooses a drawn cut, or undefined if the emoji will do. Salmon is tested before the category, so
 * it gets its own colour anywhere. In categories 41 and 42 a name with both "fillet" and "curry
 * cut" counts as a fillet.
 */
function cutOf({ name, category }: Pictured): Piece | undefined {
  if (/salmon/i.test(name)) return salmon;
  if (category === 52) return /boneless/i.test(name) ? breast : undefined;
  if (category !== 41 && category !== 42) return undefined;
  if (/fillet/i.test(name)) return fillet;
  return /steaks|slices|curry cut|bengali cut/i.test(name) ? slice : undefined;
}

type Pictured = { id: string; name: string; category: number; emojis: string[] };

/** What lies on the board, the ice or the plate. */
function subjectOf(product: Pictured): string {
  const { name } = product;
  // The striped fish keeps its many colours when its hue turns.
  const emojis = /snapper|tilapia|pearl spot/i.test(name) ? ['🐟'] : product.emojis;
  const [emoji = ''] = emojis;
  // Only products with the bowl emoji are compared with `bowls`, so a liver with another emoji
  // isn't drawn as a bowl.
  const [, filling, lumps] = bowls.find(([pattern]) => emoji === '🥣' && pattern.test(name)) ?? [];
  if (filling && lumps) return bowlOf(filling, lumps);
  const cut = cutOf(product);
  // Salmon and breast replace the emoji with three pieces; the last one lies in front of the other
  // two. The comparison works because `cutOf` returns these very constants.
  if (cut === salmon || cut === breast) return cut(160, 146, 156, -16) + cut(322, 150, 156, 14) + cut(238, 200, 170, -3);
  if (cut) {
    const fish = `<g filter="url(#tint)">${drawEmojis([{ emoji, x: 236, y: 122, size: 204 }])}</g>`;
    // Other cuts lie in front of the whole fish, so they come after it in the markup.
    return fish + cut(150, 206, 104, -10) + cut(330, 208, 104, 12) + cut(240, 222, 112, 2);
  }
  // Several emojis are shown once each. A single one is repeated as `PIECES` says: a shrimp three
  // times, an emoji without an entry once.
  const shown = emojis.length > 1 ? emojis : Array.from({ length: PIECES[emoji] ?? 1 }, () => emoji);
  // Two pieces use the second layout. With five, the third layout is used and only the first three
  // are drawn.
  const layout = layouts[Math.min(shown.length, layouts.length) - 1] ?? [];
  const placed = layout.map(([x, y, size, turn], index): Placed => ({ emoji: shown[index] ?? emoji, x, y, size, turn }));
  // Without a tint the attribute is left out, since the picture then defines no such filter.
  return `<g${tintOf(name) && ' filter="url(#tint)"'}>${drawEmojis(placed)}</g>`;
}

/**
 * The definitions have fixed ids (`ground`, `soft`, `tint`), which the other fragments rely on.
 * The subject comes between scene and garnish, so herbs and lemon overlap it.
 */
function pictureOf(product: Pictured): string {
  const scene = sceneOf(product.category);
  return svg(
    WIDTH,
    HEIGHT,
    `<defs>${gradient('ground', ...scene.ground, 'glow')}<filter id="soft" x="-20%" y="-50%" width="140%" height="200%"><feGaussianBlur stdDeviation="9"/></filter>${tintOf(product.name)}</defs>` +
      `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#ground)"/>${scene.draw(product.id)}${subjectOf(product)}${scene.garnish}`,
  );
}

const byId = new Map(productData.map((product) => [product.id, product]));
/**
 * Each run of other characters becomes one hyphen, and hyphens at the ends are dropped: "Prawns
 * (Large)" gives `prawns-large`.
 */
const keyOf = (name: string) => name.toLowerCase().replaceAll(/[^a-z0-9]+/g, '-').replaceAll(/^-|-$/g, '');

/**
 * Returns the product itself and one entry for each cut. A cut's name starts with the product's
 * name, so the patterns for tints and cuts can match either part.
 */
function picturesOf(product: ProductData): Pictured[] {
  const { id, name, category, picture, cuts = [], combo = [] } = product;
  const items = combo.map((item) => byId.get(item)?.picture).filter((emoji) => emoji !== undefined);
  // A combo shows each different emoji once. If its items all share one, a single emoji remains,
  // and `subjectOf` may repeat it. With fewer than two known items the product's own picture is
  // used.
  const emojis = items.length > 1 ? [...new Set(items)] : [picture];
  const whole = { id, name, category, emojis };
  return [whole, ...cuts.map((each) => ({ ...whole, id: each.id, name: `${name} - ${each.name}` }))];
}

/**
 * Filled while the module loads, so `byId` and `keyOf` must be defined above. Where two entries
 * have the same key, the later one replaces the earlier.
 */
const pictured = new Map<string, Pictured>();
for (const product of productData.flatMap(picturesOf)) {
  pictured.set(product.id, product);
  pictured.set(keyOf(product.name), product);
}

/** A product by its id, or by its name in small letters with hyphens. */
export const namedProduct = (key: string): { id: string; name: string } | undefined => pictured.get(key);

/**
 * Gives undefined for an unknown key. The picture is drawn anew on each call.
 */
export function productPicture(key: string): string | undefined {
  const product = pictured.get(key);
  return product && pictureOf(product);
}
