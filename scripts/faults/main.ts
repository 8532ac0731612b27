/**
 * Runs the main user flows while one API call goes wrong, once for each call and each kind of fault. After eight
 * seconds the call works again. From then on, a customer who taps what the screen offers must reach the goal, and must
 * find everything in place at the next launch. A new screen needs a user flow in `user-flows.ts`.
 *
 *   npm run faults -- [--road buy] [--call cart/add,cart/delete] [--fault types,page] [--pages 4]
 *       [--patience SECONDS] [--pictures FOLDER] [--again RESULTS] > RESULTS
 *   npm run faults -- --written all [--road buy]
 *
 * `--again` only repeats what failed in earlier results. A busy machine needs more `--patience`. `--written` causes no
 * faults, but rewrites all responses in the formats of `response-formats.ts`: in "all" of them, in "mixtures", or in those that
 * are named, such as "null,absent alone" (a space combines formats).
 */
import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';

import { findBrowser, startShop } from '../lib/project.mjs';

import { FAULTS } from './faults';
import { USER_FLOWS } from './user-flows';
import { EVERY_CALL, COMPLETED, runWithFault, type RunOptions, type FaultRun } from './run-user-flow';
import { FORMAT_MIXTURES, RESPONSE_FORMATS } from './response-formats';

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

const flows = options.road ? options.road.split(';') : Object.keys(USER_FLOWS);

function readFailed(file: string): FaultRun[] {
  const rows = readFileSync(file, 'utf8')
    .split('\n')
    .map((line) => line.split('\t'));
  return rows.flatMap(([flow, call, fault, result]) =>
    flow && call && fault && result && result !== COMPLETED ? [{ flow, call, fault }] : [],
  );
}

/** Finds the API calls of each user flow by running it without faults. */
async function planAll(runOptions: RunOptions): Promise<FaultRun[]> {
  const runs: FaultRun[] = [];
  for (const flow of flows) {
    const calls = new Set<string>();
    const result = await runWithFault(runOptions, { flow, call: '', fault: 'none' }, calls);
    if (result !== COMPLETED) throw new Error(`Without any fault, "${flow}" is ${result}`);
    for (const call of calls) for (const fault of Object.keys(FAULTS)) runs.push({ flow, call, fault });
  }
  return runs;
}

function planFormats(written: string): FaultRun[] {
  const kinds = written === 'all' ? Object.keys(RESPONSE_FORMATS) : written === 'mixtures' ? FORMAT_MIXTURES : written.split(',');
  return flows.flatMap((flow) => kinds.map((fault) => ({ flow, call: EVERY_CALL, fault })));
}

async function runAll(runOptions: RunOptions): Promise<boolean> {
  const faults = options.fault?.split(',');
  const calls = options.call.split(',');
  const planned = options.again ? readFailed(options.again) : options.written ? planFormats(options.written) : await planAll(runOptions);
  const runs = planned.filter(({ call, fault }) => calls.some((each) => call.includes(each)) && (faults?.includes(fault) ?? true));
  const results = new Map<string, boolean[]>();
  const left = runs.values();
  const runNext = async () => {
    for (const run of left) {
      if (!runOptions.browser.isConnected()) throw new Error('The browser is gone');
      const result = await runWithFault(runOptions, run).catch((error: Error) => `broke off: ${error.message.split('\n')[0]}`);
      results.set(run.call, [...(results.get(run.call) ?? []), result === COMPLETED]);
      console.log([run.flow, run.call, run.fault, result].join('\t'));
    }
  };
  await Promise.all(Array.from({ length: Number(options.pages) }, runNext));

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
    const holds = await runAll({ browser, origin: shop.origin, patienceMs: Number(options.patience) * 1000, pictures: options.pictures });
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
