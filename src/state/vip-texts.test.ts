import { fillDoubleBraces, getMembershipExpiry, getSubscriptionLabels } from './vip-texts';

it('uses the configured membership labels with the brand name, and default texts for missing labels', () => {
  const labels = getSubscriptionLabels({ brand_name: 'Gold', become_member: 'Join {brand}', unlock: 'Unlock ' }, false);
  expect(labels).toMatchObject({
    becomeMember: 'Join Gold',
    becomeMemberAgain: 'Become Orvane member again',
    cartBenefitMessage: 'Gold cashback: {amount}',
    andYouGet: 'Unlock ',
    benefitMessage: '',
  });
  expect(getSubscriptionLabels(undefined, true)).toMatchObject({ brandName: 'Orvane', andYouGet: '& You get ', knowMore: 'Know More' });
});

it('replaces each {{price}} placeholder, even if the price contains special characters', () => {
  expect(fillDoubleBraces('{{price}} now, {{PRICE}} later', 'price', '$&5')).toBe('$&5 now, $&5 later');
  expect(fillDoubleBraces(undefined, 'price', 'INR5')).toBe('');
});

it.each([
  ['ends today', '2026-12-22', 1],
  ['ends tomorrow', '2026-12-23', 1],
  ['ends in five days', '2026-12-27', 5],
  ['ended three days ago', '2026-12-19', -3],
])('returns the remaining days of a membership that %s', (_, end_at, remainingDays) => {
  const subscriptions = [
    { subscription_type: 'freeshipping', start_at: '2026-01-01', end_at: '2026-01-31' },
    { subscription_type: 'freeshipping', start_at: '2026-11-22', end_at },
  ];
  expect(getMembershipExpiry(subscriptions, new Date('2026-12-22T15:00:00').getTime()).remainingDays).toBe(remainingDays);
});
