/** @jest-environment node */
import { extendMembership, shortenMembership } from './membership';

const savings = { delivery: 0, cashback: 0 };

it('a membership gets its original end date back when all extensions are cancelled, even if months differ in length', () => {
  const member = { membership: { plan: '9001', start: '2026-08-30', end: '2026-11-30', saved: savings } };
  const now = new Date(2026, 10, 20);
  // Three months from 30 November stop at 28 February, so `first` is 90 days.
  const first = extendMembership(member, '9001', now);
  expect(member.membership.end).toBe('2027-02-28');
  // Adds 365 days, up to 2028-02-28. Taking back 90 leaves 2027-11-30, and taking back 365 more
  // leaves 2026-11-30.
  const second = extendMembership(member, '9002', now);
  shortenMembership(member, first);
  expect(member.membership.end).toBe('2027-11-30');
  shortenMembership(member, second);
  expect(member.membership.end).toBe('2026-11-30');
});
