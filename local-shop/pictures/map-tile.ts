/*
 * Draws one square tile of a street map as an SVG string. mapTile first builds a view, which
 * converts between coordinates and the pixels of this tile, and the other functions use it to turn
 * localities, parks, lakes and coasts into shapes and names. The zoom decides which layers appear,
 * and later layers cover earlier ones. Tiles are drawn independently and share no changing state,
 * so whatever crosses an edge has to come out the same on both sides. Therefore street numbers
 * count from the middle of a locality, and random choices depend on names and block numbers, not
 * on the tile.
 */
import { distance, pseudoRandom, type Point } from '../world/geometry';
import { lakes, parks, seaShapes, type MapArea } from '../world/shores';
import {
  CROSS_GAP,
  crossStreetName,
  fromGrid,
  landmarkPoint,
  localities,
  MAIN_GAP,
  mainRoadName,
  toGrid,
  type MapLocality,
} from '../world/streets';
import { escaped, svg } from './svg';

const SIZE = 256;
/** Radius in metres of the built-up area of a locality. */
const BUILT_UP_RADIUS = 3200;
/** Pixels by which a name may extend into the next tile. */
const MAX_OVERHANG = 130;

/**
 * The colours streetEdge, mainEdge and highwayEdge belong to wider lines that are drawn under the
 * line itself.
 */
const colors = {
  country: '#E9F0DC',
  builtUp: '#F3F0EA',
  water: '#A9D3DE',
  shore: '#F1E6C8',
  park: '#CDE7B4',
  house: '#E2DBD0',
  houseEdge: '#D3CABD',
  street: '#FFFFFF',
  streetEdge: '#DCD6CC',
  main: '#FFF6CF',
  mainEdge: '#E3D296',
  highway: '#FBD79B',
  highwayEdge: '#E2AE62',
  streetName: '#6B655C',
  placeName: '#3F3A34',
  waterName: '#4A8494',
  parkName: '#4C7F38',
  landmark: '#7755A2',
};

/**
 * A position relative to the top left corner of the tile, with y pointing down. Points outside the
 * tile have negative values or values above 256.
 */
type Pixel = { x: number; y: number };
type View = {
  zoom: number;
  /**
   * Must work without `this`, because the sea shapes pass it directly to map.
   */
  project(point: Point): Pixel;
  unproject(pixel: Pixel): Point;
  /** Pixels per metre. */
  scale: number;
  middle: Point;
};

/**
 * Uses the Web Mercator projection, in which the world is a square of 2 ** zoom tiles per side. At
 * zoom 1 the world is 512 pixels wide, so latitude 0 and longitude 0 fall on (256, 256) of tile
 * 0/0, the corner where the four tiles meet.
 */
function viewOf(zoom: number, column: number, row: number): View {
  const world = SIZE * 2 ** zoom;
  const project = ({ lat, lng }: Point) => {
    // The latitude is limited because the projection has no end at the poles: at 90 degrees the
    // sine is 1, and the division below would be by zero.
    const sine = Math.sin((Math.max(-85, Math.min(85, lat)) * Math.PI) / 180);
    return {
      x: ((lng + 180) / 360) * world - column * SIZE,
      y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * world - row * SIZE,
    };
  };
  const unproject = ({ x, y }: Pixel) => ({
    lng: ((x + column * SIZE) / world) * 360 - 180,
    lat: (Math.atan(Math.sinh(Math.PI * (1 - (2 * (y + row * SIZE)) / world))) * 180) / Math.PI,
  });
  const middle = unproject({ x: SIZE / 2, y: SIZE / 2 });
  // The number is the length of the equator in metres, and circles of latitude shrink with the
  // cosine. At zoom 15 on the equator this gives 8,388,608 / 40,075,017, about 0.21 pixels per
  // metre. One value, taken at the middle, serves the whole tile.
  const scale = world / (40_075_017 * Math.cos((middle.lat * Math.PI) / 180));
  return { zoom, project, unproject, scale, middle };
}

const at = ({ x, y }: Pixel) => `${x.toFixed(1)} ${y.toFixed(1)}`;
/**
 * An empty list gives an empty string, because "MZ" would not be a valid path.
 */
const outline = (corners: Pixel[]) => (corners.length ? `M${corners.map(at).join('L')}Z` : '');
const isNear = ({ x, y }: Pixel, margin: number) => x > -margin && y > -margin && x < SIZE + margin && y < SIZE + margin;

/**
 * The angle is in radians, and label converts it to degrees.
 */
type LabelStyle = { size: number; fill: string; angle?: number; isBold?: boolean };

function label({ x, y }: Pixel, text: string, { size, fill, angle = 0, isBold }: LabelStyle): string {
  // Turns the angle into the range from -90 up to 90 degrees, so that no name is upside down: 120
  // becomes -60, which is the same line read from the other end. The second remainder is needed
  // because % keeps the sign of a negative number.
  const upright = (((((angle * 180) / Math.PI + 90) % 180) + 180) % 180) - 90;
  return `<text transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${upright.toFixed(1)})" font-size="${size}" fill="${fill}"${isBold ? ' font-weight="600"' : ''} dy=".35em">${escaped(text)}</text>`;
}

/** Cuts off the part of an area that is nearer to the middle of another locality. */
function keepNearest(corners: Pixel[], own: Pixel, other: Pixel): Pixel[] {
  // Negative on the side of `own`, positive on the side of `other`, and zero on the line halfway
  // between them. With the middles at (0, 0) and (100, 0), the point x = 30 gives -2000 and x = 70
  // gives 2000. If both middles are equal, the result is 0 everywhere and nothing is cut off.
  const side = ({ x, y }: Pixel) => (x - (own.x + other.x) / 2) * (other.x - own.x) + (y - (own.y + other.y) / 2) * (other.y - own.y);
  const kept: Pixel[] = [];
  for (const [index, corner] of corners.entries()) {
    const next = corners[(index + 1) % corners.length] ?? corner;
    const here = side(corner);
    const there = side(next);
    if (here <= 0) kept.push(corner);
    // The edge crosses the dividing line, so the crossing point becomes a new corner. For the
    // values -2000 and 6000, the share is 0.25 of the way to the next corner. A corner exactly on
    // the line can appear twice, which isInside accepts.
    if (here < 0 !== there < 0 && here !== there) {
      const share = here / (here - there);
      kept.push({ x: corner.x + (next.x - corner.x) * share, y: corner.y + (next.y - corner.y) * share });
    }
  }
  // The corners keep their order, so a convex shape stays convex. The list is empty if the whole
  // shape was nearer to the other locality.
  return kept;
}

/**
 * Compares only the bounding box, so a shape that just passes a corner of the tile may be kept
 * too.
 */
function touchesTile(corners: Pixel[]): boolean {
  const across = corners.map(({ x }) => x);
  const down = corners.map(({ y }) => y);
  return Math.max(...across) > 0 && Math.min(...across) < SIZE && Math.max(...down) > 0 && Math.min(...down) < SIZE;
}

type LocalityArea = { locality: MapLocality; corners: Pixel[] };

/** Returns the built-up area of each locality on this tile. Where such areas would overlap, each point belongs to the nearest locality. */
function localityAreas(view: View): LocalityArea[] {
  // Three quarters of the tile's edge is a little more than half its diagonal. At 0.2 pixels per
  // metre, the tile is 1280 m wide, so this gives 960 + 3200 = 4160 m. The next line adds another
  // 3200 m, so that neighbours outside the tile can still cut off their share.
  const tileRadius = (SIZE / view.scale) * 0.75 + BUILT_UP_RADIUS;
  const near = localities.filter((locality) => distance(view.middle, locality) < tileRadius + BUILT_UP_RADIUS);
  return near
    .map((locality) => {
      const own = view.project(locality);
      // The angle grows while y points down, so the corners run clockwise on the screen. isInside
      // depends on this order.
      let corners = Array.from({ length: 32 }, (_, index) => {
        const angle = (index / 32) * Math.PI * 2;
        const radius = BUILT_UP_RADIUS * view.scale;
        return { x: own.x + Math.cos(angle) * radius, y: own.y + Math.sin(angle) * radius };
      });
      for (const other of near) if (other !== locality) corners = keepNearest(corners, own, view.project(other));
      return { locality, corners };
    })
    .filter(({ corners }) => corners.length > 2 && touchesTile(corners));
}

type Range = { from: number; to: number };

/** Returns the part of the locality's street grid that the tile shows, in metres from the middle of the locality. */
function rangesOf(locality: MapLocality, view: View): { along: Range; across: Range } {
  // The grid can be rotated against the tile, so all four corners are needed to find the range.
  // The extra 20 pixels put the ends of the streets outside the image.
  const corners = [-20, SIZE + 20].flatMap((x) => [-20, SIZE + 20].map((y) => toGrid(locality, view.unproject({ x, y }))));
  const limit = (value: number) => Math.max(-BUILT_UP_RADIUS, Math.min(BUILT_UP_RADIUS, value));
  const range = (values: number[]): Range => ({ from: limit(Math.min(...values)), to: limit(Math.max(...values)) });
  return { along: range(corners.map(({ x }) => x)), across: range(corners.map(({ y }) => y)) };
}

/**
 * Yields street numbers, not metres. A range from -250 to 500 with a gap of 100 gives -2 to 5, and
 * with `every` = 2 it gives -2, 0, 2 and 4. Skipping by number and not by position makes adjacent
 * tiles leave out the same streets.
 */
function* steps({ from, to }: Range, gap: number, every = 1): Generator<number> {
  for (let index = Math.ceil(from / gap); index * gap <= to; index += 1) if (index % every === 0) yield index;
}

const GREEN_LANDMARK = /park|garden|lake|forest|beach|pond/i;
/**
 * The block at 0/0 is a park only if the name of the landmark suggests one. For other blocks the
 * name and the numbers decide.
 */
const isGreen = (locality: MapLocality, column: number, row: number) =>
  column === 0 && row === 0 ? GREEN_LANDMARK.test(locality.landmark) : pseudoRandom(`${locality.name}${column}/${row}`) < 0.06;

/** Draws the parks and, from zoom 17, two rows of houses in each block without a park. */
function blocksOf(locality: MapLocality, view: View): string {
  const { along, across } = rangesOf(locality, view);
  const corner = (x: number, y: number) => view.project(fromGrid(locality, { x, y }));
  const box = (x: number, y: number, width: number, depth: number) =>
    outline([corner(x, y), corner(x + width, y), corner(x + width, y + depth), corner(x, y + depth)]);
  let green = '';
  let houses = '';
  // A block is numbered by the streets at its lower coordinates, so the loops start one gap early
  // to include blocks that begin before the range.
  for (const column of steps({ from: along.from - CROSS_GAP, to: along.to }, CROSS_GAP)) {
    for (const row of steps({ from: across.from - MAIN_GAP, to: across.to }, MAIN_GAP)) {
      if (!isNear(corner((column + 0.5) * CROSS_GAP, (row + 0.5) * MAIN_GAP), (CROSS_GAP / 2) * view.scale + 8)) continue;
      // The block starts 9 m from the middle of the street. A lane is 9 m wide, so 4.5 m stay free
      // beside it.
      const left = column * CROSS_GAP + 9;
      const top = row * MAIN_GAP + 9;
      if (isGreen(locality, column, row)) {
        green += box(left, top, CROSS_GAP - 18, MAIN_GAP - 18);
        continue;
      }
      if (view.zoom < 17) continue;
      for (const side of [0, 1]) {
        let x = left + 2;
        for (let house = 0; x < left + CROSS_GAP - 34; house += 1) {
          // The row starts at the edge of the block and not of the tile, so a house on a tile
          // boundary is the same on both tiles. One random number gives all measures: 0.5 makes a
          // house 18.5 m wide and 27 m deep, and the next one starts 5 m after it.
          const random = pseudoRandom(`${locality.name}${column}/${row}/${side}/${house}`);
          const width = 11 + random * 15;
          const depth = 20 + ((random * 97) % 1) * 14;
          // A low number leaves the plot empty, but x still moves on. The second row is aligned at
          // its far side, 2 m inside the block.
          if (random > 0.07) houses += box(x, side ? top + MAIN_GAP - 20 - depth : top + 2, width, depth);
          x += width + 3 + ((random * 31) % 1) * 4;
        }
      }
    }
  }
  return `<path d="${green}" fill="${colors.park}"/><path d="${houses}" fill="${colors.house}" stroke="${colors.houseEdge}" stroke-width=".6"/>`;
}

function streetsOf(locality: MapLocality, view: View): string {
  const { along, across } = rangesOf(locality, view);
  // Shows all streets from zoom 15, every second one at 14 and every fourth one at 13.
  const every = view.zoom >= 15 ? 1 : view.zoom === 14 ? 2 : 4;
  const line = (from: [number, number], to: [number, number]) =>
    `M${[from, to].map(([x, y]) => at(view.project(fromGrid(locality, { x, y })))).join('L')}`;
  let lanes = '';
  let mains = '';
  for (const row of steps(across, MAIN_GAP, every)) {
    const street = line([along.from, row * MAIN_GAP], [along.to, row * MAIN_GAP]);
    if (row % 6 === 0) mains += street;
    else lanes += street;
  }
  for (const column of steps(along, CROSS_GAP, every)) {
    const street = line([column * CROSS_GAP, across.from], [column * CROSS_GAP, across.to]);
    if (column % 4 === 0) mains += street;
    else lanes += street;
  }
  // Streets have their real width, but never less than a visible minimum: 9 m at 0.2 pixels per
  // metre is 1.8, so a lane gets 2.2.
  const widthOf = (metres: number, minPixels: number) => Math.max(minPixels, metres * view.scale);
  const stroke = (path: string, color: string, width: number) => `<path d="${path}" stroke="${color}" stroke-width="${width.toFixed(1)}"/>`;
  const lane = widthOf(9, view.zoom >= 15 ? 2.2 : 1.1);
  const main = widthOf(14, view.zoom >= 14 ? 3.4 : 1.8);
  // Both edges come before both fills, so that no edge line runs across a junction.
  return `<g fill="none">${stroke(lanes, colors.streetEdge, lane + 1.4)}${stroke(mains, colors.mainEdge, main + 1.4)}${stroke(lanes, colors.street, lane)}${stroke(mains, colors.main, main)}</g>`;
}

/**
 * Works only for convex shapes with clockwise corners: the point must not lie to the left of any
 * side. A point on a side counts as inside.
 */
function isInside({ x, y }: Pixel, corners: Pixel[]): boolean {
  return corners.every((a, index) => {
    const b = corners[(index + 1) % corners.length] ?? a;
    return (b.x - a.x) * (y - a.y) - (b.y - a.y) * (x - a.x) >= 0;
  });
}

/** Draws the street names that fit into a locality. Names of cross streets only appear from zoom 17. */
function streetNames({ locality, corners }: LocalityArea, view: View): string {
  // Checks two points, 36 pixels before and after the middle of the name, and doesn't measure the
  // text. A name near a boundary is drawn on both tiles, and each shows its part.
  const fits = ({ x, y }: Pixel, angle: number) =>
    isNear({ x, y }, MAX_OVERHANG) &&
    [-36, 36].every((half) => isInside({ x: x + Math.cos(angle) * half, y: y + Math.sin(angle) * half }, corners));
  const { along, across } = rangesOf(locality, view);
  const overhang = MAX_OVERHANG / view.scale;
  const withOverhang = ({ from, to }: Range) => ({ from: from - overhang, to: to + overhang });
  const style = { size: view.zoom >= 17 ? 11 : 9.5, fill: colors.streetName };
  let names = '';
  const every = view.zoom >= 17 ? 2 : 4;
  for (const row of steps(withOverhang(across), MAIN_GAP)) {
    for (const column of steps(withOverhang(along), CROSS_GAP, every)) {
      // Place the names of neighbouring streets at different positions, so that they don't form a column.
      if (view.zoom < 17 && (row + column / every) % 2) continue;
      // The name stands between two cross streets, and in odd rows one gap further along.
      const middle = view.project(fromGrid(locality, { x: (column + 0.5 + (row % 2 ? 1 : 0)) * CROSS_GAP, y: row * MAIN_GAP }));
      if (fits(middle, locality.angle)) names += label(middle, mainRoadName(locality, row), { ...style, angle: locality.angle });
    }
  }
  if (view.zoom < 17) return names;
  for (const column of steps(withOverhang(along), CROSS_GAP)) {
    for (const row of steps(withOverhang(across), MAIN_GAP, 3)) {
      const middle = view.project(fromGrid(locality, { x: column * CROSS_GAP, y: (row + 0.5) * MAIN_GAP }));
      const angle = locality.angle + Math.PI / 2;
      if (fits(middle, angle)) names += label(middle, crossStreetName(locality, column), { ...style, angle });
    }
  }
  return names;
}

/** Pairs of localities that a highway connects: at most 60 km apart, and without a third locality that is closer to both. */
const highways: [MapLocality, MapLocality][] = localities.flatMap((from, index) =>
  localities
    .slice(index + 1)
    .filter((to) => {
      const length = distance(from, to);
      if (length > 60_000 || from.country !== to.country) return false;
      // With 10 km between two localities, a third one that is 6 km from one and 7 km from the
      // other prevents the direct highway.
      return !localities.some((other) => other !== from && other !== to && Math.max(distance(other, from), distance(other, to)) < length);
    })
    .map((to): [MapLocality, MapLocality] => [from, to]),
);

function highwaysOf(view: View): string {
  let path = '';
  for (const [from, to] of highways) {
    const a = view.project(from);
    const b = view.project(to);
    // A curved road can reach the tile although both its ends lie beyond the same edge, so the
    // margin grows with its length.
    const margin = 40 + Math.hypot(b.x - a.x, b.y - a.y) * 0.12;
    if (
      Math.max(a.x, b.x) < -margin ||
      Math.min(a.x, b.x) > SIZE + margin ||
      Math.max(a.y, b.y) < -margin ||
      Math.min(a.y, b.y) > SIZE + margin
    )
      continue;
    // The names fix the bend, so the curve continues on the next tile.
    const bend = (pseudoRandom(from.name + to.name) - 0.5) * 0.2;
    path += `M${at(a)}Q${at({ x: (a.x + b.x) / 2 + (b.y - a.y) * bend, y: (a.y + b.y) / 2 - (b.x - a.x) * bend })} ${at(b)}`;
  }
  const width = Math.max(view.zoom >= 14 ? 6 : view.zoom >= 11 ? 3 : 1.4, 20 * view.scale);
  return `<g fill="none" stroke-linecap="round"><path d="${path}" stroke="${colors.highwayEdge}" stroke-width="${(width + 1.6).toFixed(1)}"/><path d="${path}" stroke="${colors.highway}" stroke-width="${width.toFixed(1)}"/></g>`;
}

function mapAreaShape({ name, lat, lng, radius }: MapArea, view: View, fill: string): string {
  const middle = view.project({ lat, lng });
  const reach = radius * view.scale;
  if (reach < 1.5 || !isNear(middle, reach * 1.4)) return '';
  // The name gives each area its own outline. The two waves below repeat 2 and 5 times around the
  // circle, so the shape closes without a jump.
  const phase = pseudoRandom(name) * 6;
  const corners = Array.from({ length: 28 }, (_, index) => {
    const angle = (index / 28) * Math.PI * 2;
    const length = reach * (1 + 0.2 * Math.sin(angle * 2 + phase) + 0.08 * Math.sin(angle * 5 + phase * 2));
    return { x: middle.x + Math.cos(angle) * length * 1.15, y: middle.y + Math.sin(angle) * length * 0.85 };
  });
  return `<path d="${outline(corners)}" fill="${fill}" stroke="${fill}" stroke-width="3" stroke-linejoin="round"/>`;
}

function mapAreaNames(areas: MapArea[], view: View, fill: string): string {
  return areas
    .filter((area) => area.radius * view.scale > 26)
    .map((area) => [area, view.project(area)] as const)
    .filter(([, middle]) => isNear(middle, MAX_OVERHANG))
    .map(([area, middle]) => label(middle, area.name, { size: 10.5, fill }))
    .join('');
}

function placeNames(view: View): string {
  let names = '';
  if (view.zoom < 12) {
    // Several localities share a city, and the map keeps one entry for each city name.
    const cities = new Map(localities.map(({ city }) => [city.name, city]));
    for (const city of cities.values()) {
      const middle = view.project(city);
      if (view.zoom > 4 && isNear(middle, MAX_OVERHANG))
        names += label(middle, city.name, { size: 13, fill: colors.placeName, isBold: true });
    }
    return names;
  }
  for (const locality of localities) {
    const middle = view.project(locality);
    if (!isNear(middle, MAX_OVERHANG * 2)) continue;
    const size = view.zoom >= 15 ? 15 : 11.5;
    // From zoom 14, place the name above the crossroads in the middle of the locality, so that the street stays visible.
    if (view.zoom < 18)
      names += label({ x: middle.x, y: middle.y - (view.zoom >= 14 ? 18 : 0) }, locality.name, {
        size,
        fill: colors.placeName,
        isBold: true,
      });
    if (view.zoom < 16) continue;
    const { x, y } = view.project(landmarkPoint(locality));
    const fill = GREEN_LANDMARK.test(locality.landmark) ? colors.parkName : colors.landmark;
    names += `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="4.500" fill="${fill}" stroke="#fff" stroke-width="1.500"/>${label({ x, y: y + 13 }, locality.landmark, { size: 10.5, fill })}`;
  }
  return names;
}

/** Draws a tile of the street map. The same arguments always return the same image. */
export function mapTile(zoom: number, column: number, row: number): string {
  const view = viewOf(zoom, column, row);
  const areas = zoom >= 9 ? localityAreas(view) : [];
  // The index in the id has to match the index in `built` below, because each group of streets
  // refers to its clip path by it.
  const clips = areas.map(({ corners }, index) => `<clipPath id="t${index}"><path d="${outline(corners)}"/></clipPath>`).join('');
  const built = areas
    .map(({ locality, corners }, index) => {
      const ground = `<path d="${outline(corners)}" fill="${colors.builtUp}" stroke="${colors.builtUp}"/>`;
      if (zoom < 13) return ground;
      // Drawn after the clipped streets and outside their group, so that it covers their cut ends
      // at its full width.
      const border = `<path d="${outline(corners)}" fill="none" stroke="${colors.mainEdge}" stroke-width="${Math.max(2.4, 16 * view.scale).toFixed(1)}"/><path d="${outline(corners)}" fill="none" stroke="${colors.main}" stroke-width="${Math.max(1.4, 14 * view.scale).toFixed(1)}"/>`;
      return `${ground}<g clip-path="url(#t${index})">${zoom >= 15 ? blocksOf(locality, view) : ''}${streetsOf(locality, view)}</g>${border}`;
    })
    .join('');
  // The data only has coastlines near the cities. At a low zoom, the straight outer edges of the sea areas would be visible.
  const seas = zoom < 9 ? '' : seaShapes.map((shape) => outline(shape.map(view.project))).join('');
  // The names stay separate until the end, because water and highways would otherwise cover them.
  const names = zoom >= 16 ? areas.map((area) => streetNames(area, view)).join('') : '';
  return svg(
    SIZE,
    SIZE,
    `<defs>${clips}</defs><style>text{font-family:'Noto Sans','Segoe UI',Roboto,Arial,sans-serif;text-anchor:middle;paint-order:stroke;stroke:#fff;stroke-width:2.6px;stroke-linejoin:round;stroke-opacity:.85}</style>` +
      `<rect width="${SIZE}" height="${SIZE}" fill="${colors.country}"/>${built}` +
      parks.map((area) => mapAreaShape(area, view, colors.park)).join('') +
      lakes.map((area) => mapAreaShape(area, view, colors.water)).join('') +
      `<path d="${seas}" fill="${colors.water}" stroke="${colors.shore}" stroke-width="${Math.min(14, Math.max(1, 22 * view.scale)).toFixed(1)}" paint-order="stroke" stroke-linejoin="round"/>` +
      (zoom >= 6 ? highwaysOf(view) : '') +
      names +
      mapAreaNames(parks, view, colors.parkName) +
      mapAreaNames(lakes, view, colors.waterName) +
      placeNames(view),
  );
}
