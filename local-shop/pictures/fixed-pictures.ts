/*
 * Draws the app's fixed images as SVG text and finds them by path. Factories such as scene, banner
 * and badge take the content of a picture and return a function that draws it, and a table maps
 * paths to these functions. Nothing is drawn while the module loads: a lookup runs the function,
 * and a second lookup runs it again. The loop that adds the pictures for each country has to run
 * before the list of paths is taken. A path can end in .png or .gif and still give SVG markup, so
 * its ending doesn't tell the format.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { BannerPicture } from '../data/banners';
import { bannerPicture, drawBanner } from './banner-picture';
import { drawEmojis, type PlacedEmoji } from './emoji';
import { roundPhoto } from './photo';
import { font, gradient, svg, text, wrapText } from './svg';

const GREEN = '#3C8031';
const VIOLET = '#7755A2';
const ORANGE = '#f17f21';
const DARK = '#1A1A1A';
const GREY = '#4F4F4F';

/**
 * A picture that is still to be drawn. Because the table holds functions and not strings, a
 * missing asset file causes an error when its picture is requested, not when the module loads.
 */
type Draw = () => string;

/** An emoji on a transparent background. */
export const icon = (emoji: string, size = 160): string =>
  svg(size, size, drawEmojis([{ emoji, x: size / 2, y: size / 2, size: size * 0.96 }]));

/**
 * Keeps the arguments until the picture is requested. The single photo goes into a list because
 * drawBanner takes several.
 */
const banner = (title: string, subtitle: string, photo: string, colors: BannerPicture['colors'], width: number, height: number): Draw => {
  return () => drawBanner({ title, subtitle, photos: [photo], colors, size: [width, height] });
};

/** The company logo: a fish, and the name beside it. */
export const logo: Draw = () =>
  svg(
    420,
    96,
    `${font(700)}<path d="M22 48C32 24 62 12 88 24C100 30 108 38 112 48C108 58 100 66 88 72C62 84 32 72 22 48Z" fill="${GREEN}"/><path d="M30 48C18 40 12 30 2 26C0 40 0 56 2 70C12 66 18 56 30 48Z" fill="${ORANGE}"/>` +
      `<path d="M84 34C76 42 76 54 84 62" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"/><circle cx="95" cy="42" r="4.500" fill="#fff"/>${text(128, 66, 'KELVARO', { size: 58, fill: GREEN })}`,
  );

/**
 * The order of the emojis matters: drawEmojis places them in list order, so a later one covers an
 * earlier one. In not_serviceable.png, the pin therefore lies on top of the map.
 */
const scene =
  (size: number, ...placed: PlacedEmoji[]): Draw =>
  () =>
    svg(size, size, drawEmojis(placed));

/** The image of one step on the referral screen: a wide, low row of emojis. */
const referralStep =
  (...emojis: string[]): Draw =>
  () =>
    svg(
      780,
      260,
      drawEmojis(emojis.map((emoji, index) => ({ emoji, x: 390 + (index - (emojis.length - 1) / 2) * 190, y: 130, size: 200 }))),
    );

/**
 * The emoji is 80 wide around x = 48, so it covers 8 to 88, and the word is placed at 98. The
 * canvas stays 340 wide however long the word is.
 */
const wordmark =
  (word: string, emoji: string, fill: string): Draw =>
  () =>
    svg(340, 96, font(700) + drawEmojis([{ emoji, x: 48, y: 46, size: 80 }]) + text(98, 66, word, { size: 56, fill }));

/** An emoji that rotates left and right, to attract attention. */
const animatedIcon =
  (emoji: string): Draw =>
  () =>
    svg(
      128,
      128,
      `<style>@keyframes s{0%,60%,100%{transform:rotate(0)}10%,30%{transform:rotate(-12deg)}20%,40%{transform:rotate(12deg)}}.s{animation:s 2.4s infinite;transform-origin:64px 64px}</style><g class="s">${drawEmojis([{ emoji, x: 64, y: 64, size: 116 }])}</g>`,
    );

/** A background image. The app places text over its right-hand part. */
const memberFrame: Draw = () =>
  svg(
    900,
    225,
    `<defs>${gradient('ground', '#E6DCF3', '#F7F3FC', 'across')}</defs><rect width="900" height="225" fill="url(#ground)"/>${roundPhoto('meal', 'salmon-fillet', 120, 120, 130)}${drawEmojis([{ emoji: '👑', x: 236, y: 56, size: 84, angle: 12 }])}`,
  );

/**
 * The darker circle lies 2 to the right of the face and 3 below it, which gives the coin a visible
 * edge. It ends at 78 across and 79 down, just inside the canvas of 80.
 */
const coin: Draw = () =>
  svg(
    80,
    80,
    '<circle cx="41" cy="42" r="37" fill="#E0911A"/><circle cx="39" cy="39" r="37" fill="#FFCB4F"/><circle cx="39" cy="39" r="30" fill="none" stroke="#E8A22B" stroke-width="3"/><path d="M30 23V56M50 23L31 42M38 36L52 56" fill="none" stroke="#B86A00" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>',
  );

const tick: Draw = () =>
  svg(
    200,
    200,
    '<path d="M44 104L84 144L158 62" fill="none" stroke="#fff" stroke-width="24" stroke-linecap="round" stroke-linejoin="round"/>',
  );

/** The marks that Indian law requires on food: a green dot or a brown triangle. */
const foodMark =
  (color: string, shape: string): Draw =>
  () =>
    svg(
      64,
      64,
      `<rect x="5" y="5" width="54" height="54" rx="4" fill="#fff" stroke="${color}" stroke-width="6"/><path d="${shape}" fill="${color}"/>`,
    );

/**
 * Later shapes cover earlier ones, so the shadow comes first and the helmet lies over the
 * shoulders. The front points up: the handlebar is near y = 34, and the violet box starts at y =
 * 76.
 */
const riderFromAbove: Draw = () =>
  svg(
    126,
    126,
    `<ellipse cx="63" cy="66" rx="26" ry="52" fill="#000" opacity=".14"/><rect x="56" y="8" width="14" height="30" rx="7" fill="${DARK}"/><rect x="55" y="88" width="16" height="30" rx="7" fill="${DARK}"/><path d="M30 34Q63 20 96 34" fill="none" stroke="${DARK}" stroke-width="7" stroke-linecap="round"/>` +
      `<rect x="46" y="24" width="34" height="74" rx="17" fill="${ORANGE}"/><path d="M34 36L46 62M92 36L80 62" stroke="#F4B183" stroke-width="10" stroke-linecap="round"/><ellipse cx="63" cy="62" rx="24" ry="16" fill="${GREEN}"/><circle cx="63" cy="56" r="15" fill="#fff"/><path d="M49 52A15 15 0 0 1 77 52Z" fill="${GREEN}"/><rect x="42" y="76" width="42" height="32" rx="6" fill="${VIOLET}"/><path d="M42 92H84" stroke="#fff" stroke-width="3" opacity=".6"/>`,
  );

/** A popup image of the "Why Kelvaro?" screen: photos, a title and an explanation. */
const poster =
  (title: string, lines: string[], [main, left, right]: [string, string, string], color: string): Draw =>
  () => {
    // The size 56 here has to match the size in the text call below, or the lines are wrapped for
    // letters of another size. The same holds for 31 in the body.
    const titleLines = wrapText(title, 56, 620);
    // The first title line stands below the pale circle, which ends at 360 + 330 = 690.
    const top = 760;
    // The empty string after each paragraph takes up one line and so makes a gap of 42. With a
    // title of two lines, the body starts at 760 + 128 + 14 = 902. If the first paragraph has two
    // lines, the second starts at index 3, at 902 + 126 = 1028.
    const bodyLines = lines.flatMap((each) => [...wrapText(each, 31, 610), '']);
    // The two small photos come after the main one because they overlap it. For example, the
    // centres of the right and the main photo are about 302 apart, but their radii add up to 366.
    return svg(
      750,
      1260,
      `<defs>${gradient('ground', '#FFFFFF', color, 'down')}</defs>${font(500, 700)}<rect width="750" height="1260" fill="url(#ground)"/><circle cx="375" cy="360" r="330" fill="${color}" opacity=".55"/>` +
        roundPhoto('main', main, 375, 360, 270) +
        roundPhoto('right', right, 610, 170, 96) +
        roundPhoto('left', left, 140, 560, 112) +
        titleLines.map((each, index) => text(375, top + index * 64, each, { size: 56, fill: DARK, anchor: 'middle' })).join('') +
        bodyLines
          .map((each, index) =>
            text(375, top + titleLines.length * 64 + 14 + index * 42, each, { size: 31, weight: 500, fill: GREY, anchor: 'middle' }),
          )
          .join(''),
    );
  };

/** The popup images of the "Why Kelvaro?" screen. */
const whyImages: [string, Draw][] = [
  [
    'popup1',
    poster(
      'Totally fresh',
      ['Bought at dawn, kept cool and never frozen.', 'No antibiotics, no chemicals, no preservatives.'],
      ['red-mullet-on-ice', 'lemon', 'mint'],
      '#CDE9F3',
    ),
  ],
  [
    'popup2',
    poster(
      'From shore to door',
      ['Our buyers are at the harbour when the boats arrive.', 'From there, your fish stays at 0 to 4 °C until it reaches you.'],
      ['mackerel-whole', 'sea-bream-whole', 'lime'],
      '#D5E4FA',
    ),
  ],
  [
    'popup3',
    poster(
      'Tested and certified',
      ['Every batch is checked in our laboratory.', 'You can read the reports in the app.'],
      ['chicken-breast', 'beef-cubes', 'eggs-basket'],
      '#E2DAF0',
    ),
  ],
  [
    'popup4',
    poster(
      'The cut that you need',
      ['Steaks or fillets, curry cut or mince.', 'Choose the right cut for your dish.'],
      ['beef-t-bone', 'salmon-fillet', 'chicken-drumsticks'],
      '#FFE2CF',
    ),
  ],
  [
    'popup5',
    poster(
      'Clean at every step',
      ['Steel tables, filtered water, gloved hands.', 'Nobody touches your food after it is packed.'],
      ['fish-cleaned', 'prawn-peeled', 'cucumber'],
      '#D9EFD3',
    ),
  ],
  [
    'popup6',
    poster(
      'When it suits you',
      ['In 30 minutes, or in the slot that you choose.', 'Seven days a week.'],
      ['chicken-curry-rice', 'milk', 'bread-slices'],
      '#FFEFC2',
    ),
  ],
];

/** A round badge with a photo and a label, as on the certificates screen. */
const badge =
  (photo: string, label: string, color: string): Draw =>
  () =>
    svg(
      300,
      300,
      `${font(700)}${roundPhoto('seal', photo, 150, 150, 138, color)}<path d="M16 176H284A138 138 0 0 1 16 176Z" fill="${color}" opacity=".9"/>${text(150, 222, label, { size: label.length > 7 ? 27 : 32, anchor: 'middle' })}`,
    );

/**
 * The white panel starts at `top` and ends 60 above the lower edge: for 1650 and 520 it is 1070
 * high. The emojis are centred halfway between y = 300, near the end of the green header, and the
 * panel, here at 410 with a size of 130. Their centres are 180 apart, so they would overlap if
 * `top` were more than 720.
 */
const certificatePage =
  (height: number, top: number): Draw =>
  () =>
    svg(
      750,
      height,
      `${font(500, 700)}<rect width="750" height="${height}" fill="#FCF6E2"/><path d="M0 0H750V250C560 320 190 320 0 250Z" fill="${GREEN}"/>` +
        text(375, 120, 'Certified safe', { size: 60, anchor: 'middle' }) +
        text(375, 176, 'Tap a badge to read its report', { size: 30, weight: 500, anchor: 'middle' }) +
        drawEmojis(['🌿', '🔬', '🧪'].map((emoji, place) => ({ emoji, x: 195 + place * 180, y: 150 + top / 2, size: top / 4 }))) +
        `<rect x="40" y="${top}" width="670" height="${height - top - 60}" rx="36" fill="#fff" stroke="#EADFB8" stroke-width="3"/>`,
    );

/** An image from the app's assets. */
const assetFile =
  (file: string): Draw =>
  () =>
    readFileSync(join(__dirname, '../../assets/png/svg', file), 'utf8');

/**
 * The roads start and end 20 outside the canvas, so that their ends don't show. The wide road
 * comes last and covers the white ones where they cross.
 */
const mapSketch: Draw = () =>
  svg(
    750,
    500,
    '<rect width="750" height="500" fill="#F2EFE9"/><path d="M470 0C520 120 640 150 750 130V0Z" fill="#CBE6A3" opacity=".7"/><path d="M0 380C120 340 210 420 330 500H0Z" fill="#AAD3DF"/><path d="M-20 220L770 300M250-20L330 520M560-20L500 520M-20 90L770 60M60-20L120 520M-20 430L770 420" fill="none" stroke="#fff" stroke-width="16"/><path d="M-20 330C180 230 470 300 770 180" fill="none" stroke="#FCD6A4" stroke-width="26"/>',
  );

/**
 * These prefixes are part of the table's keys, which have no leading slash.
 */
const ICONS = 'images/mobile/icons';
const TRACKING = 'images/mobile/order-tracking';
const CERTIFICATE = 'images/certificate';
const MEMBER: BannerPicture['colors'] = ['#471F76', '#FFC145'];

/** The images that the app requests at fixed URLs. */
const pictures: Record<string, Draw> = {
  'images/logo/2021/logo-medium.png': logo,
  'images/mobile/track.png': () => icon('🛵', 48),
  'images/mobile/map-marker-black.svg': assetFile('map-marker-black.svg'),
  'images/mobile/cooking-instructions-banner.jpg': banner(
    'How to cook it',
    'Short videos from our kitchen',
    'chicken-pan-fried',
    ['#8C2F1B', '#FFC145'],
    900,
    300,
  ),
  'images/mobile/home/new_landing_page.jpg': () => bannerPicture('landing') ?? '',
  'images/mobile/home/not_serviceable.png': scene(
    600,
    { emoji: '🗺️', x: 300, y: 360, size: 420 },
    { emoji: '📍', x: 330, y: 200, size: 230 },
    { emoji: '🛵', x: 150, y: 470, size: 200 },
  ),

  'images/mobile/invite/send.png': referralStep('💬', '🐟'),
  'images/mobile/invite/order.png': referralStep('🛍️', '🛵'),
  'images/mobile/invite/win.png': referralStep('🪙', '🎉', '🪙'),

  [`${ICONS}/k-coin-40x40.png`]: coin,
  [`${ICONS}/party-popper.gif`]: animatedIcon('🎉'),
  // icon draws at once and returns a string, so an arrow function has to delay it. animatedIcon
  // already returns a function and is used directly.
  [`${ICONS}/flash-delivery.png`]: () => icon('⚡', 64),
  [`${ICONS}/flash-delivery.gif`]: animatedIcon('⚡'),
  // Without a size, the canvas is 160 and the emoji 153.6, which leaves 3.2 free on each side.
  [`${ICONS}/forgot-to-add-items-icon.png`]: () => icon('🛒'),
  [`${ICONS}/store.png`]: () => icon('🏪'),
  [`${ICONS}/flash.png`]: () => icon('⚡'),
  [`${ICONS}/celebrate.png`]: () => icon('🎉'),
  [`${ICONS}/location.png`]: () => icon('📍'),
  [`${ICONS}/tick-mark.png`]: tick,
  [`${ICONS}/smart.png`]: () => icon('🧠'),
  [`${ICONS}/corlane-market.png`]: () => icon('🏪'),
  [`${ICONS}/payment-network.png`]: wordmark('N-Genius', '🔒', DARK),
  // The centres are at 120, 240 and 360, so the row is in the middle of the 480. The card appears
  // twice but is embedded once.
  [`${ICONS}/card-brands.png`]: () =>
    svg(480, 96, drawEmojis(['💳', '🏦', '💳'].map((emoji, index) => ({ emoji, x: 120 + index * 120, y: 48, size: 84 })))),

  [`${ICONS}/klv_orvane.png`]: wordmark('Orvane', '👑', '#F0C96A'),
  [`${ICONS}/orvane_offer.png`]: banner('Free delivery', 'and member prices', 'beef-t-bone', MEMBER, 900, 300),
  [`${ICONS}/orvane_purchase_banner.jpg`]: banner('Welcome to Orvane', 'Your next delivery is free', 'prawns-cooked', MEMBER, 900, 450),
  [`${ICONS}/empty_banner.png`]: memberFrame,
  [`${ICONS}/orvane_plan_added_to_cart.png`]: scene(
    300,
    { emoji: '🛒', x: 150, y: 170, size: 240 },
    { emoji: '👑', x: 170, y: 66, size: 120, angle: 8 },
  ),
  [`${ICONS}/orvane_pop_up_header.png`]: banner('Orvane', 'Free delivery and member prices', 'butter-chicken', MEMBER, 900, 396),
  [`${ICONS}/orvane_screen_header_cashback.png`]: banner('Orvane', 'Cashback on your orders', 'chicken-biryani', MEMBER, 900, 450),
  [`${ICONS}/orvane_upgrade_cashback.jpeg`]: banner(
    'Welcome to Orvane',
    'Cashback on your orders',
    'chicken-roast-whole',
    MEMBER,
    750,
    900,
  ),
  'images/orvane/orvane-animation-64.webp': animatedIcon('👑'),

  [`${TRACKING}/map-placeholder.png`]: mapSketch,
  [`${TRACKING}/order-packed.png`]: () => icon('📦', 240),
  [`${TRACKING}/order-delivered.png`]: scene(300, { emoji: '🛍️', x: 140, y: 160, size: 230 }, { emoji: '✅', x: 236, y: 232, size: 100 }),
  [`${TRACKING}/rider-top-view.png`]: riderFromAbove,

  'images/others/corlane-market.png': () => icon('🏪'),
  'images/others/fssai-veg-icon.png': foodMark('#1E8E3E', 'M32 18A14 14 0 1 0 32 46A14 14 0 1 0 32 18Z'),
  'images/others/fssai-nveg-icon.png': foodMark('#8A3B12', 'M32 17L47 45H17Z'),

  [`${CERTIFICATE}/certificate-page-container-mobile-2021.jpg`]: certificatePage(1650, 520),
  [`${CERTIFICATE}/certificate-page-container-mobile-uae-1.jpg`]: certificatePage(1700, 640),
  [`${CERTIFICATE}/certificate-icon-chicken-1.png`]: badge('chicken-drumsticks', 'CHICKEN', '#C8553D'),
  [`${CERTIFICATE}/certificate-icon-fish-1.png`]: badge('salmon-whole', 'FISH', '#0E6BA8'),
  [`${CERTIFICATE}/certificate-icon-goat-1.png`]: badge('goat-curry-cut', 'MEAT', '#9B2226'),
  [`${CERTIFICATE}/certificate-icon-marinated-1.png`]: badge('chicken-pan-fried', 'MARINATED', '#BB3E03'),
  [`${CERTIFICATE}/certificate-icon-halal.png`]: badge('beef-tomahawk', 'HALAL', '#1F7A5C'),
  'images/icons/category-icons/grocery-icon.png': badge('capsicum-mixed', 'GROCERIES', GREEN),
};

/**
 * The main image has the layout of a banner and not of a poster, so it isn't in whyImages. The
 * three countries share this one function.
 */
const whyBanner = banner('Why Kelvaro?', 'Six good reasons', 'red-mullet-on-ice', ['#0B4F6C', '#C7E36B'], 750, 480);
// Adds seven paths for each country, 21 in total. A new country code here is enough to give it the
// same pictures.
for (const country of ['in', 'ae', 'om']) {
  pictures[`images/mobile/why/${country}/why-main.jpg`] = whyBanner;
  for (const [name, draw] of whyImages) pictures[`images/mobile/why/${country}/${name}.jpg`] = draw;
}

/**
 * This list is a snapshot. A picture that is added to the table after this line could be drawn,
 * but would be missing here.
 */
export const fixedPicturePaths = Object.keys(pictures);

/**
 * The path has to match a key exactly, and an unknown path gives undefined. The check for an own
 * key matters because a plain object also inherits names: without it, the path "constructor" would
 * find a built-in function and call it. The landing page can give an empty string, which is not
 * the same as undefined.
 */
export const fixedPicture = (path: string): string | undefined => (Object.hasOwn(pictures, path) ? pictures[path]?.() : undefined);
