/**
 * Runs the user flows while one API call goes wrong, once for each call and each kind of fault. After eight seconds, the
 * call works again. A customer who keeps trying must then be able to complete the flow, and the next launch must show
 * the expected screen. A new screen that sends API calls needs a user flow in `user-flows.ts`.
 *
 *   npm run faults -- [--flow "FLOW;FLOW"] [--call cart/add,cart/delete] [--fault wrong-types,slow] [--parallel 4]
 *       [--timeout SECONDS] [--screenshots FOLDER] [--repeat-failed RESULTS] > RESULTS
 *   npm run faults -- --formats all [--flow "FLOW;FLOW"]
 *
 * `--repeat-failed` only repeats what failed in earlier results. A busy machine needs a longer `--timeout`. `--formats` causes no
 * faults, but changes the format of the responses. It takes "all" for each format in `response-formats.ts`, "mixtures" for
 * combinations of them, or a list of names, such as "empty-values-as-null,unknown-fields+reverse-order". A plus combines formats.
 */
import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';

import { findBrowser, startShop } from '../lib/project.mjs';

import { FAULTS } from './faults';
import { FORMAT_MIXTURES, RESPONSE_FORMATS } from './response-formats';
import { EVERY_CALL, COMPLETED, runWithFault, type RunOptions, type FaultRun } from './run-user-flow';
import { USER_FLOWS } from './user-flows';

const { values: options } = parseArgs({
  options: {
    flow: { type: 'string' },
    call: { type: 'string', default: '' },
    fault: { type: 'string' },
    parallel: { type: 'string', default: '4' },
    timeout: { type: 'string', default: '45' },
    screenshots: { type: 'string' },
    'repeat-failed': { type: 'string' },
    formats: { type: 'string' },
  },
});

const flows = options.flow ? options.flow.split(';') : Object.keys(USER_FLOWS);

function readFailedRuns(file: string): FaultRun[] {
  const rows = readFileSync(file, 'utf8')
    .split('\n')
    .map((line) => line.split('\t'));
  return rows.flatMap(([flow, call, fault, result]) =>
    flow && call && fault && result && result !== COMPLETED ? [{ flow, call, fault }] : [],
  );
}

/** Plans a run for each API call of the selected user flows and each fault. Finds the calls by running the flows without faults. */
async function planFaultRuns(runOptions: RunOptions): Promise<FaultRun[]> {
  const runs: FaultRun[] = [];
  for (const flow of flows) {
    const calls = new Set<string>();
    const result = await runWithFault(runOptions, { flow, call: '', fault: 'none' }, calls);
    if (result !== COMPLETED) throw new Error(`Without any fault, the result of "${flow}" is: ${result}`);
    for (const call of calls) for (const fault of Object.keys(FAULTS)) runs.push({ flow, call, fault });
  }
  return runs;
}

function planFormatRuns(names: string): FaultRun[] {
  const mixtures = Object.values(FORMAT_MIXTURES).map((mixture) => mixture.join('+'));
  const formats = names === 'all' ? Object.keys(RESPONSE_FORMATS) : names === 'mixtures' ? mixtures : names.split(',');
  return flows.flatMap((flow) => formats.map((fault) => ({ flow, call: EVERY_CALL, fault })));
}

function planRuns(runOptions: RunOptions): FaultRun[] | Promise<FaultRun[]> {
  if (options['repeat-failed']) return readFailedRuns(options['repeat-failed']);
  return options.formats ? planFormatRuns(options.formats) : planFaultRuns(runOptions);
}

/** Runs the selected user flows, prints the results, and returns whether all were completed. */
async function runAll(runOptions: RunOptions): Promise<boolean> {
  const faults = options.fault?.split(',');
  const calls = options.call.split(',');
  const runs = (await planRuns(runOptions)).filter(
    ({ call, fault }) => calls.some((each) => call.includes(each)) && (faults?.includes(fault) ?? true),
  );
  const results = new Map<string, boolean[]>();
  // The workers share this iterator, so that each run is taken once.
  const nextRuns = runs.values();
  const work = async () => {
    for (const run of nextRuns) {
      if (!runOptions.browser.isConnected()) throw new Error('The browser has crashed');
      const result = await runWithFault(runOptions, run).catch((error: Error) => `failed: ${error.message.split('\n')[0]}`);
      results.set(run.call, [...(results.get(run.call) ?? []), result === COMPLETED]);
      console.log([run.flow, run.call, run.fault, result].join('\t'));
    }
  };
  await Promise.all(Array.from({ length: Number(options.parallel) }, work));

  const count = (completed: boolean[]) => `${completed.filter(Boolean).length} of ${completed.length} completed`;
  for (const [call, completed] of [...results].sort(([a], [b]) => a.localeCompare(b))) console.log(`${count(completed)}: ${call}`);
  const all = [...results.values()].flat();
  console.log(`\nUser flows: ${count(all)}`);
  return all.length > 0 && all.every(Boolean);
}

async function main(): Promise<void> {
  const shop = await startShop();
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--disable-background-networking', '--disable-quic'],
  });
  try {
    const isCompleted = await runAll({
      browser,
      origin: shop.origin,
      timeoutMs: Number(options.timeout) * 1000,
      screenshots: options.screenshots,
    });
    process.exitCode = isCompleted ? 0 : 1;
  } finally {
    await browser.close();
    shop.stop();
  }
}

main().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
