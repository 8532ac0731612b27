/**
 * Runs all journeys in parallel. They spend most of their time waiting for the app, so
 * more of them run than there are CPU cores.
 */
import { readdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { describe } from 'node:test';

const files = readdirSync(new URL('.', import.meta.url)).filter((file) => file.endsWith('.test.ts'));

describe('journeys', { concurrency: Math.ceil(availableParallelism() * 1.5) }, async () => {
  for (const file of files) await import(`./${file}`);
});
