import { canExtendMembership } from './membership-extension';

const shop = { can_extend_subscription: 1, extend_subscription: { days: 5 } };
const membership = { end_at: '2026-12-21' };

it.each([
  ['six days before', shop, membership, '2026-12-16T08:00:00', false],
  ['five days before, early', shop, membership, '2026-12-17T00:00:00', true],
  ['on the last evening', shop, membership, '2026-12-21T23:59:00', true],
  ['the morning after', shop, membership, '2026-12-22T00:00:00', false],
  ['without an end', shop, {}, '2026-12-21T08:00:00', false],
  ['where the shop extends none', { ...shop, can_extend_subscription: 0 }, membership, '2026-12-21T08:00:00', null],
])('offers to extend a membership in its last five days: %s', (_, config, given, now, isOffered) => {
  expect(canExtendMembership(config, given, new Date(now).getTime())).toBe(isOffered);
});
