import assert from 'node:assert/strict';

import { FORMAT_MIXTURES, rewriteResponses } from '../scripts/faults/response-formats';
import { COMPLETED, runUserFlow } from '../scripts/faults/run-user-flow';
import { USER_FLOWS } from '../scripts/faults/user-flows';

import { journey } from './harness';

const TIMEOUT_MS = 120_000;

const mixtures = Object.entries(FORMAT_MIXTURES);

// Runs the user flows of `npm run faults`, but without failing requests. Instead, the responses have another form that the servers
// may also send, for example null instead of an empty list, or strings instead of numbers. Each user flow gets one combination of
// such changes.
for (const [index, [name, flow]] of Object.entries(USER_FLOWS).entries()) {
  const [difference, formats] = mixtures[index % mixtures.length] ?? ['', []];
  journey(
    `user flow "${name}" can be completed if responses ${difference}`,
    async ({ page, expectErrors }) => {
      // End-to-end tests can't load videos from YouTube. The frames of these videos stay empty and have no localStorage, which
      // `setUpReturningCustomer` tries to use.
      expectErrors(/youtube|localStorage/);
      await rewriteResponses(page, formats);
      assert.equal(await runUserFlow(page, flow, TIMEOUT_MS), COMPLETED);
    },
    flow.context,
  );
}
