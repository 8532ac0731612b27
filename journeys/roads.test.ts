import assert from 'node:assert/strict';

import { ROADS } from '../scripts/faults/roads';
import { HOLDS, follow } from '../scripts/faults/walk';
import { MIXTURES, writeOtherwise } from '../scripts/faults/writings';

import { journey } from './harness';

const PATIENCE_MS = 120_000;

// These are the user flows of `npm run faults`. That command also runs them with failing requests and with every response
// format, which takes too long for each change.
for (const [at, [name, road]] of Object.entries(ROADS).entries()) {
  const written = MIXTURES[at % MIXTURES.length] ?? '';
  journey(
    `the user flow "${name}" can be completed if responses use the formats "${written}"`,
    async ({ page, expectErrors }) => {
      // Videos come from YouTube, which journeys can't reach. The init script finds no
      // localStorage in the frames that stay empty.
      expectErrors(/youtube|localStorage/);
      await writeOtherwise(page, written);
      assert.equal(await follow(page, road, PATIENCE_MS), HOLDS);
    },
    road.context,
  );
}
