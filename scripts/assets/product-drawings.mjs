/** Drawings for products that have no photo with a free licence. They imitate photos of food on a table by a window. */

const WIDTH = 600;
/**
 * The grounds, grains() and bowl() repeat this size as plain numbers, so a new size has to be
 * changed there too.
 */
const HEIGHT = 400;

/** Returns a random number generator with a fixed seed, so that each run of the script draws the same image. */
function dice(seed) {
  // The product can be larger than 32 bits. The bit operations in the first call cut it down.
  let state = seed * 2_654_435_761;
  return (from = 0, to = 1) => {
    // Each call moves the state on, so the order of the calls decides the image: one extra roll
    // changes the numbers that later calls get. The unsigned shift keeps the state at zero or
    // above.
    state = (Math.imul(state ^ (state >>> 15), 2_246_822_519) + 374_761_393) >>> 0;
    // Dividing by 2 to the power of 32 gives a fraction from 0 to just below 1. A fraction of 0.5
    // turns roll(4, 9) into 6.5.
    return from + (((state ^ (state >>> 13)) >>> 0) / 4_294_967_296) * (to - from);
  };
}

/**
 * Returns an SVG filter that lights a rounded, slightly uneven body from the upper left. `round` is the width of the
 * curved edges, `grain` the roughness and `gloss` the wetness.
 */
const lit = (
  id,
  { round = 12, depth = 9, grain = 0.16, frequency = '.03 .06', gloss = 0.5, focus = 26, ambient = 0.25, seed = 2 } = {},
) => `
<filter id="${id}" x="-8%" y="-8%" width="116%" height="116%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="${round}" result="soft"/>
<feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="4" seed="${seed}" result="noise"/>
<feComposite in="soft" in2="noise" operator="arithmetic" k2="1" k3="${grain}" result="height"/>
<feDiffuseLighting in="height" surfaceScale="${depth}" diffuseConstant="1.06" lighting-color="#fffdf8" result="light"><feDistantLight azimuth="235" elevation="58"/></feDiffuseLighting>
<feComposite in="SourceGraphic" in2="light" operator="arithmetic" k1="${1 - ambient + 0.08}" k2="${ambient}" result="body"/>
<feSpecularLighting in="height" surfaceScale="${depth * 0.8}" specularConstant="${gloss}" specularExponent="${focus}" lighting-color="#fff" result="shine"><feDistantLight azimuth="235" elevation="34"/></feSpecularLighting>
<feComposite in="body" in2="shine" operator="arithmetic" k2="1" k3="1" result="wet"/>
<feComposite in="wet" in2="SourceAlpha" operator="in"/></filter>`;

/**
 * SVG applies these from right to left: the body is scaled, turned around its own 0 0 and then
 * moved. Bodies are therefore drawn around 0 0, or they would swing away from x and y.
 */
const at = (x, y, turn, scale, body) =>
  `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn.toFixed(1)}) scale(${scale})">${body}</g>`;

/** Draws an object on the table, above its shadow. */
const lying = (filter, body, { drop = 9, blur = 'shadow' } = {}) =>
  `<g filter="url(#${blur})" opacity=".42" transform="translate(${drop * 0.7} ${drop})"><g style="filter:brightness(0)">${body}</g></g><g filter="url(#${filter})">${body}</g>`;

/**
 * Backgrounds by name, for the first argument of scene(). They refer to gradients and filters that
 * scene() defines, so they work only inside its SVG.
 */
const grounds = {
  table: '<rect width="600" height="400" fill="url(#table)"/>',
  board: `<rect width="600" height="400" fill="#D9AE7C"/><rect width="600" height="400" filter="url(#wood)" opacity=".55"/><rect width="600" height="400" fill="url(#window)"/>`,
  slate: `<rect width="600" height="400" fill="#3B4046"/><rect width="600" height="400" filter="url(#stone)" opacity=".4"/><rect width="600" height="400" fill="url(#window)"/>`,
};

/**
 * Wraps a body into a complete SVG. The shared ids (table, window, wood, stone, shadow and near)
 * are defined here; any other filter that the body names must be in `filters`. The ground comes
 * before the body because SVG paints in document order.
 */
function scene(ground, filters, body) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs>
<radialGradient id="table" cx=".38" cy=".3" r=".95"><stop offset="0" stop-color="#FDFCFA"/><stop offset=".6" stop-color="#F1EEEA"/><stop offset="1" stop-color="#D8D3CC"/></radialGradient>
<radialGradient id="window" cx=".3" cy=".15" r="1.1"><stop offset="0" stop-color="#fff" stop-opacity=".3"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".35"/></radialGradient>
<filter id="wood"><feTurbulence type="fractalNoise" baseFrequency=".004 .09" numOctaves="5" seed="8"/><feColorMatrix values="0 0 0 0 .42 0 0 0 0 .24 0 0 0 0 .1 0 0 0 2.2 -.75"/></filter>
<filter id="stone"><feTurbulence type="fractalNoise" baseFrequency=".02 .03" numOctaves="6" seed="5"/><feColorMatrix values="0 0 0 0 .75 0 0 0 0 .78 0 0 0 0 .8 0 0 0 2 -.8"/></filter>
<filter id="shadow" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="8"/></filter>
<filter id="near" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="3.500"/></filter>
${filters}</defs>${grounds[ground]}${body}</svg>`;
}

/** Returns the path of an uneven ellipse. `wild` is the largest deviation, as a fraction of the radius. */
function lump(roll, width, height, wild = 0.16, corners = 9) {
  const points = Array.from({ length: corners }, (_, index) => {
    const angle = (index / corners) * Math.PI * 2;
    // With a `wild` of 0.16 a corner lies between 0.84 and 1.16 of the radius.
    const reach = 1 - wild + roll(0, wild * 2);
    return [Math.cos(angle) * width * reach, Math.sin(angle) * height * reach];
  });
  const middle = ([ax, ay], [bx, by]) => [(ax + bx) / 2, (ay + by) / 2];
  const pair = ([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`;
  // The path starts midway between the last corner and the first, which is also where its last
  // curve ends.
  const start = middle(points.at(-1), points[0]);
  // Corners are only control points and the curves meet at the midpoints between them. Two
  // neighbouring curves share their direction there, so the outline has no kinks.
  const curves = points.map((point, index) => `Q${pair(point)} ${pair(middle(point, points[(index + 1) % corners]))}`);
  return `M${pair(start)}${curves.join('')}Z`;
}

/** Returns positions spread over an ellipse, from back to front. */
function heap(roll, { count, x = 300, y = 210, width = 190, height = 95 }) {
  const places = Array.from({ length: count }, (_, index) => {
    // A constant turn of about 137 degrees puts places that follow each other on different sides
    // of the heap, without visible rows.
    const angle = index * 2.399;
    // The square root spreads the places evenly over the area; without it they would crowd in the
    // middle. For 13 places the reach grows from about 0.18 to 0.98.
    const reach = Math.sqrt((index + 0.4) / count);
    return { x: x + Math.cos(angle) * width * reach, y: y + Math.sin(angle) * height * reach, turn: roll(0, 360) };
  });
  // Places lower in the image are nearer to the viewer, so they come last and cover the ones
  // behind. The turns were rolled before the sort and stay with their places.
  return places.sort((one, other) => one.y - other.y);
}

/**
 * The margin keeps the index inside the list: for three colours the roll stays below 2.999, so the
 * index is 0, 1 or 2.
 */
const pick = (roll, list) => list[Math.floor(roll(0, list.length - 0.001))];

// Meat

const drumstick =
  '<path d="M-96 10C-104-6-92-20-80-14C-74-28-56-22-60-10L-22-16C0-52 58-62 92-34C122-8 112 38 74 50C36 60 2 42-20 14L-60 8C-58 22-74 28-82 18C-90 22-98 18-96 10Z"';
/**
 * `drumstick` is a path tag left open after its outline, so the first piece here adds the fill and
 * closes it. The bone follows the same outline at the left end and is painted over the meat,
 * before the highlight and the shaded edge.
 */
const drumstickParts = `${drumstick} fill="#E8A084"/><path d="M-96 10C-104-6-92-20-80-14C-74-28-56-22-60-10L-52-11C-54-2-54 2-52 7L-60 8C-58 22-74 28-82 18C-90 22-98 18-96 10Z" fill="#F6E4DA"/><path d="M-10-10C20-40 62-44 84-24C102-4 92 26 66 34C36 42 8 26-10-10Z" fill="#F2B79C" opacity=".7"/><path d="M40 44C70 46 100 30 106 4C104 36 80 52 40 44Z" fill="#E39C86" opacity=".6"/>`;

/**
 * A base shape, a lighter patch inside it and pale fibres on top. The outline spans -118 to 118,
 * so at() turns it around its middle.
 */
const breastParts =
  '<path d="M-118 22C-112-28-62-64 6-62C74-60 120-30 118 4C116 40 60 62-8 62C-66 62-116 54-118 22Z" fill="#EBA594"/><path d="M-96 14C-84-22-40-48 10-46C62-44 98-22 96 2C90 24 44 42-10 42C-56 42-94 34-96 14Z" fill="#F2B8A8" opacity=".8"/><path d="M-84 20C-40-4 40-16 92-8M-70 34C-20 20 40 14 84 14M-60-10C-20-30 30-36 70-30" fill="none" stroke="#F9D8CC" stroke-width="4" opacity=".6" stroke-linecap="round"/>';

/** A folded wing: drumette, flat, tip, and the skin between them. */
const wingParts =
  '<path d="M-92-8C-104-40-72-66-40-54C-16-46-6-26 8-18C24-34 50-58 78-56C100-54 106-42 126-40C138-36 134-22 118-22C104-22 96-14 88-2C70 28 44 62 6 62C-38 62-82 32-92-8Z" fill="#EDB293"/>' +
  '<path d="M-76-14C-78-38-56-50-38-42C-14-32-2 0-10 26C-34 34-70 16-76-14Z" fill="#F5C9AE" opacity=".85"/><path d="M34 0C46-18 62-38 80-38C90-34 84-20 74-6C64 8 54 18 44 22C32 22 28 12 34 0Z" fill="#F5C9AE" opacity=".6"/>';

/**
 * The pale bone with its darker core is centred on 0 0, so the caller has to move it into place.
 */
const bone = (turn, size = 1) => at(0, 0, turn, size, '<ellipse rx="15" ry="12" fill="#F3E6D6"/><ellipse rx="8" ry="6" fill="#B5584A"/>');

/**
 * Draws a heap of meat pieces, each with its own outline, colour and streak of fat. `withBone` is
 * the chance that a piece shows a cut bone: 0.5 gives about half of them one, and 0 gives none,
 * because a roll is never below 0.
 */
function meatLumps(seed, { colors, fat, withBone = 0.5, count = 13, size = 56 }) {
  const roll = dice(seed);
  const lumps = heap(roll, { count, width: 200, height: 96 })
    .map(({ x, y, turn }, index) => {
      // The sizes are radii: at a size of 56 a piece reaches roughly 45 to 63 sideways and 35 to
      // 48 up and down, before the unevenness of lump().
      const shape = lump(roll, size * roll(0.8, 1.12), size * roll(0.62, 0.86));
      const streak = `<path d="M${-size * 0.6} ${roll(-14, 4)}Q0 ${roll(-26, 18)} ${size * 0.62} ${roll(-8, 14)}" fill="none" stroke="${fat}" stroke-width="${roll(4, 9)}" opacity=".65" stroke-linecap="round"/>`;
      // The chance is rolled for each piece, but the position only for a piece with a bone.
      // Another `withBone` therefore also changes the pieces drawn afterwards.
      const cut = roll() < withBone ? `<g transform="translate(${roll(-18, 18)} ${roll(-8, 10)})">${bone(turn)}</g>` : '';
      // Neighbours in painting order alternate between two filters with different noise, so their
      // surfaces do not look alike. Scenes with these pieces must define both flesh and flesh2, as
      // `raw` does. The small drop and the tighter blur keep the shadows close to the pieces.
      return lying(index % 2 ? 'flesh' : 'flesh2', at(x, y, turn, 1, `<path d="${shape}" fill="${pick(roll, colors)}"/>${streak}${cut}`), {
        blur: 'near',
        drop: 6,
      });
    })
    .join('');
  // Enlarges the heap around the point 300 208 and moves that point to the middle of the image.
  // The spread of 200 to each side becomes 256, so the heap nearly fills the width.
  return `<g transform="translate(300 200) scale(1.28) translate(-300 -208)">${lumps}</g>`;
}

/**
 * Builds a mound of 330 short bent strings. The scene has to define the filter `string`.
 */
function mince(seed, colors) {
  const roll = dice(seed);
  const strings = heap(roll, { count: 330, width: 215, height: 118, y: 205 }).map(({ x, y }) => {
    const turn = roll(-75, 75);
    const bend = roll(-16, 16);
    // Lifts the strings so that the flat ellipse looks like a mound: by 34 in the middle, by 17
    // halfway to the edge (x = 415, y = 205) and by nothing where the distance reaches 1.
    return at(
      x,
      y - 34 * (1 - Math.hypot((x - 300) / 230, (y - 205) / 130)),
      turn,
      1,
      `<path d="M-20 0Q0 ${bend.toFixed(0)} 20 0" fill="none" stroke="${pick(roll, colors)}" stroke-width="11" stroke-linecap="round"/>`,
    );
  });
  // The filter lights six groups instead of 330 single strings, which means far fewer filter runs.
  // Each group still gets its own lit edges above the group behind it, and the order from back to
  // front is kept.
  const layers = [0, 1, 2, 3, 4, 5].map((layer) => {
    // Here a group has 55 strings. Each slice starts where the one before it ended, so no string
    // is lost if the count does not divide by six.
    const part = strings.slice((layer * strings.length) / 6, ((layer + 1) * strings.length) / 6).join('');
    return `<g filter="url(#string)">${part}</g>`;
  });
  // The ellipse in the first colour lies under the strings, so that gaps between them show meat
  // and not the ground.
  return `<ellipse cx="306" cy="222" rx="238" ry="134" fill="#000" opacity=".35" filter="url(#shadow)"/><ellipse cx="300" cy="205" rx="222" ry="124" fill="${colors[0]}"/>${layers.join('')}`;
}

// Seafood

const steak = (flesh, skin) =>
  `<path d="M-92 34C-104-34-60-80 0-80C62-80 104-34 92 34C86 66 56 76 38 60C24 46 22 28 0 28C-22 28-24 46-38 60C-56 76-86 66-92 34Z" fill="${skin}"/>` +
  `<path d="M-82 30C-92-28-54-70 0-70C54-70 92-28 82 30C78 54 58 62 44 50C30 36 26 18 0 18C-26 18-30 36-44 50C-58 62-78 54-82 30Z" fill="${flesh}"/>` +
  '<path d="M0-66V-16M-14-14C-40-26-58-22-74-4M14-14C40-26 58-22 74-4M-12-6C-34-2-48 12-54 38M12-6C34-2 48 12 54 38M-10-20C-24-40-36-50-50-54M10-20C24-40 36-50 50-54" fill="none" stroke="#fff" stroke-width="3.500" opacity=".6" stroke-linecap="round"/>' +
  '<ellipse cx="0" cy="-10" rx="13" ry="12" fill="#F7EDE4"/><ellipse cx="0" cy="-10" rx="6" ry="5" fill="#C98F80"/><path d="M-22-30C-12-40 12-40 22-30C14-26-14-26-22-30Z" fill="#C97F70" opacity=".45"/>';

/**
 * Draws a long fillet, with `line` as the colour of its markings. From each of the eight x
 * positions one stroke runs up and one down, both leaning right, like the grain of fish.
 */
const fillet = (flesh, line) =>
  `<path d="M-150 14C-140-26-70-46 10-42C90-40 150-22 152 0C150 24 80 42 0 42C-70 42-146 42-150 14Z" fill="${flesh}"/>` +
  `<path d="M-140 6C-60-4 60-6 146 0" fill="none" stroke="${line}" stroke-width="5" opacity=".6"/>` +
  [-110, -80, -50, -20, 10, 40, 70, 100]
    .map((x) => `<path d="M${x} 2L${x + 22}-34M${x} 4L${x + 18} 36" stroke="${line}" stroke-width="3" opacity=".4"/>`)
    .join('');

/**
 * The even-odd rule leaves the inner ellipse empty, so the ground shows through the ring. lying()
 * makes the shadow from the same body, so the shadow has a hole too.
 */
const ring =
  '<path fill-rule="evenodd" d="M0-50A56 50 0 1 1 0 50A56 50 0 1 1 0-50ZM2-28A32 28 0 1 0 2 28A32 28 0 1 0 2-28Z" fill="#EFE4DB"/><path d="M0-50A56 50 0 1 1 0 50A56 50 0 1 1 0-50" fill="none" stroke="#D9B8B5" stroke-width="4" opacity=".8"/>';

// Eggs

function eggs(seed, colors, { speckled = false, size = 58, count = 8 } = {}) {
  const roll = dice(seed);
  // `count` selects a layout: above 9 it is 13 eggs in three rows, otherwise 9 eggs in two. Each
  // pair holds the number of eggs in a row and the row's y.
  const rows =
    count > 9
      ? [
          [4, 128],
          [5, 206],
          [4, 290],
        ]
      : [
          [4, 150],
          [5, 252],
        ];
  return rows
    .flatMap(([inRow, y], row) =>
      Array.from({ length: inRow }, (_, index) => {
        // Centres the row on 300. Four eggs of size 58 are about 114 apart, so the first is near
        // 129, give or take 5. Rows of four and five are thus shifted by half a step, and the eggs
        // of one row fit between those of the next.
        const x = 300 + (index - (inRow - 1) / 2) * size * 1.96 + roll(-5, 5);
        const turn = roll(-24, 24);
        const color = pick(roll, colors);
        // The dots belong to the egg's body, so they turn with it and get the same light.
        const dots = speckled
          ? Array.from({ length: 34 }, () => {
              const a = roll(0, 6.28);
              // The square root spreads the dots evenly instead of crowding them in the middle,
              // and 0.9 keeps their centres off the edge.
              const r = Math.sqrt(roll()) * 0.9;
              return `<ellipse cx="${(Math.cos(a) * r * size * 0.8).toFixed(1)}" cy="${(Math.sin(a) * r * size).toFixed(1)}" rx="${roll(1.5, 7).toFixed(1)}" ry="${roll(1.5, 5).toFixed(1)}" fill="#4B3626" opacity="${roll(0.5, 0.9).toFixed(2)}"/>`;
            }).join('')
          : '';
        // The outline is the same on both sides, with its widest part below the middle. At size 58
        // the narrow end reaches 67 up and the round end 58 down.
        const shell = `M0 ${-size * 1.16}C${size * 0.66} ${-size * 1.16} ${size * 0.94} ${-size * 0.1} ${size * 0.9} ${size * 0.24}C${size * 0.84} ${size * 0.82} ${size * 0.4} ${size} 0 ${size}C${-size * 0.4} ${size} ${-size * 0.84} ${size * 0.82} ${-size * 0.9} ${size * 0.24}C${-size * 0.94} ${-size * 0.1} ${-size * 0.66} ${-size * 1.16} 0 ${-size * 1.16}Z`;
        const body = at(x, y + roll(-4, 4) + row * 4, turn, 1, `<path d="${shell}" fill="${color}"/>${dots}`);
        return lying('shell', body, { drop: 12 });
      }),
    )
    .join('');
}

// Other products

function rolls(seed, color, { count = 6, length = 150, thick = 46, marks = '' } = {}) {
  const roll = dice(seed);
  return Array.from({ length: count }, (_, index) => {
    // Centres the row on 300 with a gap of 0.42 of the thickness. Five rolls of 62 are about 88
    // apart and start near 124.
    const x = 300 + (index - (count - 1) / 2) * thick * 1.42;
    // `length` is half of the roll's length. A corner radius of half the thickness makes the ends
    // round. The roll is drawn lying flat, and `marks` uses the same coordinates, so both are
    // turned together.
    const body = `<rect x="${-length}" y="${-thick / 2}" width="${length * 2}" height="${thick}" rx="${thick / 2}" fill="${color}"/>${marks}`;
    return lying('roll', at(x, 204 + roll(-8, 8), 74 + roll(-3, 3), 1, body), { drop: 10 });
  }).join('');
}

/**
 * Draws a heap of cubes seen from above one corner. The three colours are for the top, left and
 * right faces, and their difference in brightness gives the cubes their depth.
 */
function cubes(seed, [top, left, right], { size = 46 } = {}) {
  const roll = dice(seed);
  return heap(roll, { count: 15, width: 185, height: 88, y: 215 })
    .map(({ x, y }) => {
      const s = size * roll(0.92, 1.06);
      const w = s * 1.02;
      const h = s * 0.56;
      // The three faces meet at the front corner, 0 and h - s / 2. With an s of 46 that is about 3
      // below the centre, and the front edge runs 46 down from there. Change the shared corners
      // together, or gaps open between the faces.
      const body = `<path d="M0 ${-h - s * 0.5}L${w} ${-s * 0.5}L0 ${h - s * 0.5}L${-w} ${-s * 0.5}Z" fill="${top}"/><path d="M${-w} ${-s * 0.5}L0 ${h - s * 0.5}V${h + s * 0.5}L${-w} ${s * 0.5}Z" fill="${left}"/><path d="M${w} ${-s * 0.5}L0 ${h - s * 0.5}V${h + s * 0.5}L${w} ${s * 0.5}Z" fill="${right}"/>`;
      // The turn that heap() rolled is left out, because a cube must stay upright with its light
      // face on top. A few degrees are enough to look natural.
      return lying('curd', at(x, y, roll(-5, 5), 1, `<g stroke-linejoin="round">${body}</g>`), { drop: 8, blur: 'near' });
    })
    .join('');
}

/** Fills the whole image with small grains, such as lentils. A gradient in each grain makes it look round. */
function grains(seed, [lightest, color, dark], { size = 12, count = 2600, long = 1 } = {}) {
  const roll = dice(seed);
  const some = Array.from({ length: count }, () => {
    // Positions go 10 past each edge, so that grains are cut off by the border instead of leaving
    // it bare. `long` stretches only the width: a size of 17 and a `long` of 1.7 give radii of
    // about 25 to 32.
    const [x, y, width, height] = [roll(-10, 610), roll(-10, 410), size * long * roll(0.85, 1.1), size * roll(0.8, 1)];
    // A dark ellipse, slightly offset, serves as the shadow. With thousands of grains this avoids
    // a filter for each one, and the scenes need no filters of their own.
    return at(
      x,
      y,
      roll(-40, 40),
      1,
      `<ellipse cx="2.500" cy="4" rx="${width.toFixed(1)}" ry="${height.toFixed(1)}" fill="${dark}" opacity=".55"/><ellipse rx="${width.toFixed(1)}" ry="${height.toFixed(1)}" fill="url(#grain)"/>`,
    );
  });
  // The gradient is measured on the box of the shape that uses it, so this one definition shades
  // each grain separately.
  const shade = `<defs><radialGradient id="grain" cx=".35" cy=".28" r=".8"><stop offset="0" stop-color="${lightest}"/><stop offset=".45" stop-color="${color}"/><stop offset="1" stop-color="${dark}"/></radialGradient></defs>`;
  return `${shade}<rect width="600" height="400" fill="${dark}"/>${some.join('')}<rect width="600" height="400" fill="url(#window)"/>`;
}

/**
 * Paints the shadow, the outside, the rim, the inside and then the filling. The filling uses image
 * coordinates, not 0 0, and should stay within the inner ellipse around 300 178. The scene has to
 * define the filter `shell`.
 */
const bowl = (filling) =>
  `<ellipse cx="312" cy="300" rx="206" ry="64" fill="#000" opacity=".35" filter="url(#shadow)"/><g filter="url(#shell)"><path d="M78 176C84 290 190 346 300 346C410 346 516 290 522 176Z" fill="#B9683F"/></g>` +
  `<ellipse cx="300" cy="176" rx="224" ry="86" fill="#C97A4E"/><ellipse cx="300" cy="178" rx="206" ry="74" fill="#8A4726"/>${filling}`;

/**
 * Two filters in one string, whose noise is stretched in different directions, for the pieces that
 * meatLumps() alternates.
 */
const raw =
  lit('flesh', { round: 9, depth: 11, grain: 0.22, gloss: 0.55, seed: 4 }) +
  lit('flesh2', { round: 9, depth: 11, grain: 0.22, frequency: '.06 .03', gloss: 0.55, seed: 9 });
/**
 * This has the same id as the first filter in `raw`, so the same lying() calls work with either.
 * Pass only one of them to a scene, since ids must be unique.
 */
const smooth = lit('flesh', { round: 16, depth: 17, grain: 0.12, frequency: '.012 .04', gloss: 0.42, focus: 22 });
/**
 * Very low grain keeps the surface smooth, and the wide blur rounds it over much of its width. The
 * bowl uses this filter as well as the eggs.
 */
const shell = lit('shell', { round: 24, depth: 26, grain: 0.01, frequency: '.5', gloss: 0.22, focus: 14, ambient: 0.34 });

/** Each function draws a whole image. The key is its file name. */
export const drawings = {
  'chicken-drumsticks': () =>
    scene(
      'board',
      smooth,
      [
        [170, 130, 28],
        [420, 116, 164],
        [176, 270, -18],
        [430, 262, 194],
        [300, 196, 12],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 1.06, drumstickParts)))
        .join(''),
    ),
  'chicken-breast': () =>
    scene(
      'board',
      smooth,
      [
        [206, 134, -14],
        [402, 204, 168],
        [204, 286, -8],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 1.18, breastParts)))
        .join(''),
    ),
  'chicken-wings': () =>
    scene(
      'slate',
      smooth,
      [
        [160, 116, -8],
        [428, 108, 10],
        [296, 206, 4],
        [150, 296, 8],
        [440, 300, -10],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 1.06, wingParts)))
        .join(''),
    ),
  'chicken-curry-cut': () => scene('slate', raw, meatLumps(21, { colors: ['#EDA18E', '#E8937F', '#F1AF9C'], fat: '#F8DCC6' })),
  'chicken-boneless': () =>
    scene('board', raw, meatLumps(52, { colors: ['#EFA998', '#EA9A87', '#F3B8A8'], fat: '#F7D3C6', withBone: 0, count: 16, size: 50 })),
  'chicken-mince': () =>
    scene('board', lit('string', { round: 3, depth: 5, grain: 0.06, gloss: 0.3 }), mince(3, ['#E79E92', '#EFB0A2', '#F4C2B3', '#E8A79A'])),
  'goat-mince': () =>
    scene(
      'slate',
      lit('string', { round: 3, depth: 5, grain: 0.06, gloss: 0.3 }),
      mince(5, ['#9E2F2F', '#B23C39', '#C45A52', '#A93533', '#DB9A8E']),
    ),
  'goat-curry-cut': () => scene('board', raw, meatLumps(31, { colors: ['#B13F3D', '#A63634', '#BE5049'], fat: '#F3DCCB', withBone: 0.6 })),
  'goat-boneless': () =>
    scene('slate', raw, meatLumps(44, { colors: ['#A83936', '#B4443F', '#9C302F'], fat: '#E9C3B4', withBone: 0, count: 17, size: 48 })),
  'seer-fish-steaks': () =>
    scene(
      'slate',
      raw,
      [
        [170, 150, -10],
        [414, 140, 14],
        [292, 262, 4],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 1.16, steak('#E8B8A6', '#7F939F'))))
        .join(''),
    ),
  'seer-fish-curry-cut': () =>
    scene(
      'table',
      raw,
      [
        [130, 120, -30],
        [290, 108, 20],
        [460, 124, 60],
        [196, 226, 150],
        [372, 232, -80],
        [120, 312, 10],
        [286, 324, 100],
        [466, 314, -20],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 0.76, steak('#E6B5A3', '#7A8E9A'))))
        .join(''),
    ),
  'basa-fillet': () =>
    scene(
      'slate',
      smooth,
      [
        [292, 96, -5],
        [312, 200, 3],
        [290, 304, -3],
      ]
        .map(([x, y, turn]) => lying('flesh', at(x, y, turn, 1.3, fillet('#EFD3C6', '#DBA797'))))
        .join(''),
    ),
  'squid-rings': () =>
    scene(
      'slate',
      lit('flesh', { round: 7, depth: 10, grain: 0.08, gloss: 0.5, ambient: 0.4 }),
      heap(dice(8), { count: 12, width: 205, height: 110, y: 205 })
        .map(({ x, y, turn }) => lying('flesh', at(x, y, turn, 1.12, ring)))
        .join(''),
    ),
  'white-eggs': () => scene('table', shell, eggs(4, ['#F7F3EC', '#FAF7F2', '#F3EEE6'])),
  'brown-eggs': () => scene('board', shell, eggs(7, ['#C98D5E', '#D49B6C', '#BF8254'])),
  'quail-eggs': () =>
    scene(
      'table',
      lit('shell', { round: 14, depth: 17, grain: 0.01, frequency: '.5', gloss: 0.2, ambient: 0.34 }),
      eggs(9, ['#E9DDC6', '#E2D4BA'], { speckled: true, size: 40, count: 13 }),
    ),
  // The high gloss and low grain give a tight, wet skin. The kebabs use the same shape with rough
  // grain and less gloss.
  sausages: () =>
    scene(
      'board',
      lit('roll', { round: 12, depth: 16, grain: 0.03, gloss: 0.7, focus: 30 }),
      rolls(6, '#BC5C36', { count: 5, length: 118, thick: 62 }),
    ),
  'seekh-kebab': () =>
    scene(
      'slate',
      lit('roll', { round: 10, depth: 14, grain: 0.5, frequency: '.07', gloss: 0.35 }),
      rolls(12, '#8C4A28', {
        count: 5,
        length: 130,
        thick: 60,
        marks:
          '<path d="M-96-18L-84 18M-40-20L-28 20M18-20L30 20M74-18L86 18" stroke="#3B1B0E" stroke-width="9" opacity=".55" stroke-linecap="round"/>',
      }),
    ),
  // A small `round` keeps the cut edges sharp. The high `ambient` adds half of the face's own
  // colour whatever the light, so the shaded sides stay pale.
  paneer: () =>
    scene(
      'board',
      lit('curd', { round: 2.5, depth: 3, grain: 0.12, frequency: '.09', gloss: 0.1, ambient: 0.5 }),
      cubes(3, ['#FFFDF6', '#F1EADB', '#DDD3C0']),
    ),
  // Needs two filters: `shell` for the outside of the bowl and `curd` for the uneven filling.
  curd: () =>
    scene(
      'table',
      shell + lit('curd', { round: 8, depth: 9, grain: 0.5, frequency: '.012 .03', gloss: 0.3, ambient: 0.45, seed: 12 }),
      bowl(
        '<g filter="url(#curd)"><ellipse cx="300" cy="184" rx="198" ry="66" fill="#F1EBDD"/><path d="M150 190Q240 140 320 176T470 172M190 214Q300 184 420 206" fill="none" stroke="#E0D6C2" stroke-width="7" stroke-linecap="round"/></g>',
      ),
    ),
  'toor-dal': () => scene('table', '', grains(5, ['#FFE3A0', '#EBB23F', '#B87A1C'])),
  'kidney-beans': () => scene('table', '', grains(15, ['#C9766A', '#7E211E', '#3F0D0C'], { size: 17, long: 1.7, count: 1300 })),
};
