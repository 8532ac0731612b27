/**
 * Runs the main user flows ("roads") while one API call goes wrong, once for each call and each kind of fault. After eight
 * seconds the call works again. From then on, a customer who taps what the screen offers must reach the goal, and must
 * find everything in place at the next launch. A new screen needs a road in `roads.ts`.
 *
 *   npm run faults -- [--road buy] [--call cart/add,cart/delete] [--fault types,page] [--pages 4]
 *       [--patience SECONDS] [--pictures FOLDER] [--again RESULTS] > RESULTS
 *   npm run faults -- --written all [--road buy]
 *
 * `--again` only repeats what failed in earlier results. A busy machine needs more `--patience`. `--written` causes no
 * faults, but rewrites all responses in the formats of `writings.ts`: in "all" of them, in "mixtures", or in those that
 * are named, such as "null,absent alone" (a space combines formats).
 */
import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';

import { findBrowser, startShop } from '../lib/project.mjs';

import { FAULTS } from './faults';
import { ROADS } from './roads';
import { EVERY_CALL, HOLDS, walkRoad, type Surroundings, type Walk } from './walk';
import { MIXTURES, WRITINGS } from './writings';

const { values: options } = parseArgs({
  options: {
    road: { type: 'string' },
    call: { type: 'string', default: '' },
    fault: { type: 'string' },
    pages: { type: 'string', default: '4' },
    patience: { type: 'string', default: '45' },
    pictures: { type: 'string' },
    again: { type: 'string' },
    written: { type: 'string' },
  },
});

const roads = options.road ? options.road.split(';') : Object.keys(ROADS);

function readFailed(file: string): Walk[] {
  const rows = readFileSync(file, 'utf8')
    .split('\n')
    .map((line) => line.split('\t'));
  return rows.flatMap(([road, call, fault, result]) =>
    road && call && fault && result && result !== HOLDS ? [{ road, call, fault }] : [],
  );
}

/** Finds the API calls of each road by running it without faults. */
async function planAll(surroundings: Surroundings): Promise<Walk[]> {
  const walks: Walk[] = [];
  for (const road of roads) {
    const calls = new Set<string>();
    const result = await walkRoad(surroundings, { road, call: '', fault: 'none' }, calls);
    if (result !== HOLDS) throw new Error(`Without any fault, "${road}" is ${result}`);
    for (const call of calls) for (const fault of Object.keys(FAULTS)) walks.push({ road, call, fault });
  }
  return walks;
}

function planWritings(written: string): Walk[] {
  const kinds = written === 'all' ? Object.keys(WRITINGS) : written === 'mixtures' ? MIXTURES : written.split(',');
  return roads.flatMap((road) => kinds.map((fault) => ({ road, call: EVERY_CALL, fault })));
}

async function walkAll(surroundings: Surroundings): Promise<boolean> {
  const faults = options.fault?.split(',');
  const calls = options.call.split(',');
  const planned = options.again ? readFailed(options.again) : options.written ? planWritings(options.written) : await planAll(surroundings);
  const walks = planned.filter(({ call, fault }) => calls.some((each) => call.includes(each)) && (faults?.includes(fault) ?? true));
  const results = new Map<string, boolean[]>();
  const left = walks.values();
  const walkOn = async () => {
    for (const walk of left) {
      if (!surroundings.browser.isConnected()) throw new Error('The browser is gone');
      const result = await walkRoad(surroundings, walk).catch((error: Error) => `broke off: ${error.message.split('\n')[0]}`);
      results.set(walk.call, [...(results.get(walk.call) ?? []), result === HOLDS]);
      console.log([walk.road, walk.call, walk.fault, result].join('\t'));
    }
  };
  await Promise.all(Array.from({ length: Number(options.pages) }, walkOn));

  const count = (held: boolean[]) => `${held.filter(Boolean).length} of ${held.length}`;
  for (const [call, held] of [...results].sort(([a], [b]) => a.localeCompare(b))) console.log(`${count(held)} hold: ${call}`);
  const all = [...results.values()].flat();
  console.log(`\n${count(all)} walks hold`);
  return all.length > 0 && all.every(Boolean);
}

async function main(): Promise<void> {
  const shop = await startShop();
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--disable-background-networking', '--disable-quic'],
  });
  try {
    const holds = await walkAll({ browser, origin: shop.origin, patienceMs: Number(options.patience) * 1000, pictures: options.pictures });
    process.exitCode = holds ? 0 : 1;
  } finally {
    await browser.close();
    shop.stop();
  }
}

main().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
