/** Walks all journeys side by side. Most of their time they wait for the app, as shoppers do. */
import { readdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { describe } from 'node:test';

const files = readdirSync(new URL('.', import.meta.url)).filter((file) => file.endsWith('.test.ts'));

describe('journeys', { concurrency: Math.ceil(availableParallelism() * 1.5) }, async () => {
  for (const file of files) await import(`./${file}`);
});
