import { canExtendMembership } from './membership-extension';

const server = { can_extend_subscription: 1, extend_subscription: { days: 5 } };
const membership = { end_at: '2026-12-21' };

it.each([
  ["can't be extended before the configured last five days", server, membership, '2026-12-16T08:00:00', false],
  ['can be extended from the start of the configured last five days', server, membership, '2026-12-17T00:00:00', true],
  ['can be extended until the evening of its last day', server, membership, '2026-12-21T23:59:00', true],
  ["can't be extended after its last day", server, membership, '2026-12-22T00:00:00', false],
  ["can't be extended without an end date", server, {}, '2026-12-21T08:00:00', false],
  [
    "can't be extended if the configuration does not allow it",
    { ...server, can_extend_subscription: 0 },
    membership,
    '2026-12-21T08:00:00',
    null,
  ],
])('a membership %s', (_, config, subscription, now, isOffered) => {
  expect(canExtendMembership(config, subscription, new Date(now).getTime())).toBe(isOffered);
});
