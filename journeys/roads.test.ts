import assert from 'node:assert/strict';

import { ROADS } from '../scripts/faults/roads';
import { HOLDS, follow } from '../scripts/faults/walk';
import { MIXTURES, writeOtherwise } from '../scripts/faults/writings';

import { journey } from './harness';

const PATIENCE_MS = 120_000;

// `npm run faults` walks them while the shop's servers misbehave, and under each writing, which takes too long for every change.
for (const [at, [name, road]] of Object.entries(ROADS).entries()) {
  const written = MIXTURES[at % MIXTURES.length] ?? '';
  journey(
    `nothing bars the road "${name}", whose answers are written ${written}`,
    async ({ page, expectErrors }) => {
      // Videos come from the web, which a journey doesn't reach.
      expectErrors(/youtube|localStorage/);
      await writeOtherwise(page, written);
      assert.equal(await follow(page, road, PATIENCE_MS), HOLDS);
    },
    road.context,
  );
}
