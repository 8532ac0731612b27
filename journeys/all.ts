/**
 * Runs all end-to-end tests of the browser app in parallel. The tests spend most of their time waiting for the app, so more
 * tests run at the same time than there are CPU cores.
 */
import { readdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { describe } from 'node:test';

const files = readdirSync(new URL('.', import.meta.url)).filter((file) => file.endsWith('.test.ts'));

describe('journeys', { concurrency: Math.ceil(availableParallelism() * 1.5) }, async () => {
  for (const file of files) await import(`./${file}`);
});
