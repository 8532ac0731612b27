import { findNextOffers, getProgressiveOffers, getReachableOffers } from './progressive-offers';

const anyone = { hasOnlyDailyGoods: false, hasNoGoods: false, hasFreeShipping: false };
const steps = (offers: ReturnType<typeof getReachableOffers>) =>
  offers.map(({ threshold, previous_offer }) => [threshold, previous_offer?.threshold]);

it.each([
  [
    'the free delivery of the shop among the offers',
    { offers: [{ threshold: '1000' }] },
    { freeShippingFrom: 500 },
    anyone,
    [
      [500, undefined],
      [1000, 500],
    ],
  ],
  [
    'no free delivery to whoever has it',
    { offers: [{ threshold: 1000 }] },
    { freeShippingFrom: '500' },
    { ...anyone, hasFreeShipping: true },
    [[1000, undefined]],
  ],
  [
    'daily essentials what they count for',
    { offers: [{ threshold: 300, klv_only: '0' }, { threshold: 900 }, { threshold: 600 }] },
    { freeShippingFrom: 500 },
    { ...anyone, hasOnlyDailyGoods: true },
    [
      [600, undefined],
      [900, 600],
    ],
  ],
  [
    'a target only without a limit for free delivery',
    { offers: [] },
    { freeShippingFrom: 500, promotion: { target_amount: 800 } },
    anyone,
    [[500, undefined]],
  ],
  ['no target to a cart without goods', {}, { promotion: { target_amount: 800 } }, { ...anyone, hasNoGoods: true }, []],
  [
    'nothing whose amount is no number',
    { offers: [{ threshold: 'Rs 500' }, {}, { threshold: '' }] },
    { freeShippingFrom: 'Rs 500', promotion: { target_amount: 800 } },
    anyone,
    [[800, undefined]],
  ],
  ['nothing without a list of the server', null, { freeShippingFrom: 500 }, anyone, []],
])('offers %s', (_, stored, targets, buyer, expected) => {
  expect(steps(getReachableOffers(getProgressiveOffers(stored, targets), buyer))).toEqual(expected);
});

it('returns the next offer until the last one is unlocked', () => {
  const offers = getProgressiveOffers({ offers: [{ threshold: 500 }, { threshold: 1000 }] }, {});
  const ahead = (total: number) => findNextOffers(offers, total).nearestOffer?.threshold;
  expect([0, 499.99, 500, 1000].map(ahead)).toEqual([500, 500, 1000, undefined]);
});

it('omits the texts of an offer that are not strings', () => {
  const [offer] = getProgressiveOffers({ offers: [{ threshold: 500, message: 7, offerText: {}, successMessage: 'Won' }] }, {});
  expect(offer).toEqual({ threshold: 500, successMessage: 'Won' });
});
