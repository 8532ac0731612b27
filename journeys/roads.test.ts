import assert from 'node:assert/strict';

import { ROADS } from '../scripts/faults/roads';
import { HOLDS, follow } from '../scripts/faults/walk';

import { journey } from './harness';

const PATIENCE_MS = 120_000;

// `npm run faults` walks them while the shop's servers misbehave, which takes too long for every change.
for (const [name, road] of Object.entries(ROADS)) {
  journey(`nothing bars the road "${name}"`, async ({ page, expectErrors }) => {
    // Videos come from the web, which a journey doesn't reach.
    expectErrors(/youtube|localStorage/);
    assert.equal(await follow(page, road, PATIENCE_MS), HOLDS);
  }, road.context);
}
