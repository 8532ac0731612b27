/*
 * Turns a black-on-white SVG drawing into one filled outline that can serve as a glyph. resvg
 * first rewrites the drawing as plain groups and paths, then PathKit merges fills and strokes, in
 * painting order, into one shape in the em square. The contours get the winding that fonts need,
 * and the result is rendered and compared with the drawing before it is returned. PathKit's paths
 * live in WebAssembly memory, so they are deleted by hand.
 */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';

import { Resvg } from '@resvg/resvg-js';

const require = createRequire(import.meta.url);
const wasmBinary = await readFile(require.resolve('pathkit-wasm/bin/pathkit.wasm'));
const PathKit = await require('pathkit-wasm/bin/pathkit.js')({ wasmBinary });

export const EM = 1024;

const CHECK_SIZE = 128;
/**
 * Antialiasing differs a little along edges, so a pixel counts as wrong when its value, from 0 to
 * 255, is off by more than this.
 */
const EDGE_TOLERANCE = 160;

const attribute = (tag, name) => new RegExp(`\\s${name}="([^"]*)"`).exec(tag)?.[1];
const isPaint = (value) => value !== undefined && value !== 'none';

/**
 * Adds a part of the drawing to the shape. White parts are cut out, so that the
 * glyph looks like the drawing on a white page.
 */
function addPart(shape, ink, paint) {
  shape.op(ink, paint === '#ffffff' ? PathKit.PathOp.DIFFERENCE : PathKit.PathOp.UNION);
  ink.delete();
}

function strokeOf(path, tag, scale) {
  // stroke() changes the path it is called on, hence the copy. The path is already in em units, so
  // the width needs the same scale.
  return path.copy().stroke({
    width: Number(attribute(tag, 'stroke-width') ?? 1) * scale,
    cap: { round: PathKit.StrokeCap.ROUND, square: PathKit.StrokeCap.SQUARE }[attribute(tag, 'stroke-linecap')] ?? PathKit.StrokeCap.BUTT,
    join:
      { round: PathKit.StrokeJoin.ROUND, bevel: PathKit.StrokeJoin.BEVEL }[attribute(tag, 'stroke-linejoin')] ?? PathKit.StrokeJoin.MITER,
  });
}

/** Scales a path to the em square. Call it before strokeOf(), whose approximated curves would be too coarse on a small path. */
function toEmSquare(outline, transforms) {
  const path = PathKit.FromSVGString(outline);
  // The innermost transform comes last in the list and must be applied first. SVG lists a matrix
  // by columns, while PathKit takes it by rows.
  for (const [a, b, c, d, e, f] of transforms.toReversed()) path.transform(a, c, e, b, d, f, 0, 0, 1);
  return path;
}

/**
 * Samples a contour as a polygon, with four points per curve, for the direction and nesting tests
 * in fixWinding(). It reads absolute commands only.
 */
function flatten(contour) {
  const points = [];
  let from = [0, 0];
  for (const [, verb, numbers] of contour.matchAll(/([MLHVQC])([^MLHVQCZ]*)/g)) {
    const n = (numbers.match(/-?[\d.]+(?:e-?\d+)?/g) ?? []).map(Number);
    if (verb === 'H') n.push(from[1]);
    if (verb === 'V') n.unshift(from[0]);
    const bends = [from, ...Array.from({ length: n.length / 2 }, (_, i) => [n[2 * i], n[2 * i + 1]])];
    const steps = verb === 'Q' || verb === 'C' ? [0.25, 0.5, 0.75, 1] : [1];
    for (const t of steps) {
      let level = verb === 'Q' || verb === 'C' ? bends : bends.slice(-1);
      // Each pass blends neighbouring points, so a cubic curve's four points shrink to three, two
      // and then the one at t.
      while (level.length > 1)
        level = level.slice(1).map(([x, y], i) => [level[i][0] + (x - level[i][0]) * t, level[i][1] + (y - level[i][1]) * t]);
      points.push(level[0]);
    }
    from = bends.at(-1);
  }
  return points;
}

/**
 * Signed area: 1 for a unit square that runs 0 0, 1 0, 1 1, 0 1, and -1 for the opposite
 * direction.
 */
const area = (points) => points.reduce((sum, [x, y], i) => sum + points.at(i - 1)[0] * y - x * points.at(i - 1)[1], 0) / 2;

const contains = (points, [px, py]) =>
  points.reduce((inside, [x, y], i) => {
    const [qx, qy] = points.at(i - 1);
    return y > py !== qy > py && px < ((qx - x) * (py - y)) / (qy - y) + x ? !inside : inside;
  }, false);

function reversed(contour) {
  const path = PathKit.FromSVGString(contour);
  const commands = path.toCmds().filter(([verb]) => verb !== PathKit.CLOSE_VERB);
  path.delete();
  const ends = commands.map((command) => command.slice(-2));
  // Each command is drawn backwards, to the end of the one before it, with its control points in
  // reverse order. M0 0L10 0L10 10Z becomes M10 10L10 0L0 0Z.
  const back = commands.slice(1).map((command, i) => {
    const bends = [];
    for (let at = command.length - 4; at > 0; at -= 2) bends.push(command[at], command[at + 1]);
    return 'LQC'[bends.length / 2] + [...bends, ...ends[i]].join(' ');
  });
  return `M${ends.at(-1).join(' ')}${back.toReversed().join('')}Z`;
}

/** Makes holes run in the opposite direction to the contour around them, because fonts fill by winding number. */
function fixWinding(outline) {
  const contours = outline.split(/(?=M)/).filter((contour) => contour.length > 1);
  const polygons = contours.map(flatten);
  return contours
    .map((contour, i) => {
      // A ring's outer contour has depth 0 and needs a positive area; its hole has depth 1 and
      // needs a negative one.
      const depth = polygons.filter((other, j) => j !== i && contains(other, polygons[i][0])).length;
      return area(polygons[i]) > 0 === (depth % 2 === 0) ? contour : reversed(contour);
    })
    .join('');
}

function darkness(svg) {
  const { pixels } = new Resvg(svg, { background: '#fff', fitTo: { mode: 'height', value: CHECK_SIZE } }).render();
  return pixels.filter((_, i) => i % 4 === 0);
}

function assertSameLook(name, drawing, outline, width) {
  const drawn = darkness(drawing);
  const built = darkness(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${EM}"><path d="${outline}"/></svg>`);
  const wrong = drawn.filter((value, i) => Math.abs(value - built[i]) > EDGE_TOLERANCE).length;
  if (wrong > 0) throw new Error(`The outline of "${name}" differs from its drawing in ${wrong} pixels.`);
}

/** Converts a black-on-white drawing, including its strokes, into the outline of a glyph. */
export function outlineOf(name, drawing) {
  const plain = new Resvg(drawing).toString();
  const [page] = /<svg[^>]*>/.exec(plain);
  const scale = EM / Number(attribute(page, 'height'));
  const shape = PathKit.NewPath();
  const transforms = [[scale, 0, 0, scale, 0, 0]];

  for (const [tag] of plain.matchAll(/<\/?(?:g|path)\b[^>]*>/g)) {
    if (tag === '</g>') {
      transforms.pop();
      continue;
    }
    const own = /matrix\(([^)]*)\)/
      .exec(attribute(tag, 'transform') ?? '')?.[1]
      .split(/[\s,]+/)
      .map(Number) ?? [1, 0, 0, 1, 0, 0];
    if (tag.startsWith('<g')) {
      transforms.push(own);
      continue;
    }
    const allTransforms = [...transforms, own];
    const path = toEmSquare(attribute(tag, 'd'), allTransforms);
    if (attribute(tag, 'fill-rule') === 'evenodd') path.setFillType(PathKit.FillType.EVENODD);
    // A matrix scales lengths by the root of its determinant: doubling both axes gives 4, thus a
    // zoom of 2.
    const zoom = allTransforms.reduce((product, [a, b, c, d]) => product * Math.sqrt(Math.abs(a * d - b * c)), 1);
    // SVG fills a path with black by default but does not stroke it. The fill goes first, so that
    // a white stroke can cut into it.
    if (isPaint(attribute(tag, 'fill') ?? '#000000')) addPart(shape, path.copy(), attribute(tag, 'fill'));
    if (isPaint(attribute(tag, 'stroke'))) addPart(shape, strokeOf(path, tag, zoom), attribute(tag, 'stroke'));
    path.delete();
  }

  // Scale the shape down first, because PathKit then writes a round line end as a few long curves instead of a hundred short ones.
  const simplified = shape
    .simplify()
    .transform(1 / EM, 0, 0, 0, 1 / EM, 0, 0, 0, 1)
    .toSVGString();
  shape.delete();
  const outline = fixWinding(simplified).replace(/-?[\d.]+(?:e-?\d+)?/g, (number) => String(Math.round(Number(number) * EM)));
  const width = Math.round(Number(attribute(page, 'width')) * scale);
  assertSameLook(name, drawing, outline, width);
  return { outline, width };
}
