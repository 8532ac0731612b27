/**
 * Walks the app's main roads while one server call misbehaves, once for each call and each way of misbehaving.
 * After eight seconds the service is sound again: from then on a shopper who presses what the screen offers must
 * arrive, and must find everything in place at the next launch. A new screen adds its road to `roads.ts`.
 *
 *   npm run faults -- [--road buy] [--call cart/add,cart/delete] [--fault types,page] [--pages 4]
 *       [--patience SECONDS] [--pictures FOLDER] [--again RESULTS] > RESULTS
 *
 * `--again` walks only what failed in former results. A busy machine needs more patience.
 */
import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';

import { findBrowser, startShop } from '../lib/project.mjs';

import { FAULTS } from './faults';
import { ROADS } from './roads';
import { HOLDS, walkRoad, type Surroundings, type Walk } from './walk';

const { values: options } = parseArgs({
  options: {
    road: { type: 'string' }, call: { type: 'string', default: '' }, fault: { type: 'string' },
    pages: { type: 'string', default: '4' }, patience: { type: 'string', default: '45' }, pictures: { type: 'string' }, again: { type: 'string' },
  },
});

function readFailed(file: string): Walk[] {
  const rows = readFileSync(file, 'utf8').split('\n').map((line) => line.split('\t'));
  return rows.flatMap(([road, call, fault, result]) => (road && call && fault && result && result !== HOLDS ? [{ road, call, fault }] : []));
}

/** What each road asks for is learnt by walking it undisturbed. */
async function planAll(surroundings: Surroundings): Promise<Walk[]> {
  const walks: Walk[] = [];
  for (const road of options.road ? [options.road] : Object.keys(ROADS)) {
    const calls = new Set<string>();
    const result = await walkRoad(surroundings, { road, call: '', fault: 'none' }, calls);
    if (result !== HOLDS) throw new Error(`Without any fault, "${road}" is ${result}`);
    for (const call of calls) for (const fault of Object.keys(FAULTS)) walks.push({ road, call, fault });
  }
  return walks;
}

async function walkAll(surroundings: Surroundings): Promise<boolean> {
  const faults = options.fault?.split(',') ?? Object.keys(FAULTS);
  const calls = options.call.split(',');
  const walks = (options.again ? readFailed(options.again) : await planAll(surroundings)).filter(
    ({ call, fault }) => calls.some((each) => call.includes(each)) && faults.includes(fault),
  );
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
