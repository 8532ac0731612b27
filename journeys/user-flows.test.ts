import assert from 'node:assert/strict';

import { USER_FLOWS } from '../scripts/faults/user-flows';
import { COMPLETED, runUserFlow } from '../scripts/faults/run-user-flow';
import { FORMAT_MIXTURES, rewriteResponses } from '../scripts/faults/response-formats';

import { journey } from './harness';

const PATIENCE_MS = 120_000;

// These are the user flows of `npm run faults`. That command also runs them with failing requests and with every response
// format, which takes too long for each change.
for (const [at, [name, flow]] of Object.entries(USER_FLOWS).entries()) {
  const formats = FORMAT_MIXTURES[at % FORMAT_MIXTURES.length] ?? '';
  journey(
    `the user flow "${name}" can be completed if responses use the formats "${formats}"`,
    async ({ page, expectErrors }) => {
      // Videos come from YouTube, which journeys can't reach. The init script finds no
      // localStorage in the frames that stay empty.
      expectErrors(/youtube|localStorage/);
      await rewriteResponses(page, formats);
      assert.equal(await runUserFlow(page, flow, PATIENCE_MS), COMPLETED);
    },
    flow.context,
  );
}
