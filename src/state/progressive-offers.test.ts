import { findNextOffers, getProgressiveOffers, getApplicableOffers } from './progressive-offers';

const anyone = { hasOnlyDailyProducts: false, hasNoProducts: false, hasFreeShipping: false };
const steps = (offers: ReturnType<typeof getApplicableOffers>) =>
  offers.map(({ threshold, previous_offer }) => [threshold, previous_offer?.threshold]);

it.each([
  [
    'include free shipping, sorted by threshold',
    { offers: [{ threshold: '1000' }] },
    { freeShippingFrom: 500 },
    anyone,
    [
      [500, undefined],
      [1000, 500],
    ],
  ],
  [
    'exclude free shipping for customers who already have it',
    { offers: [{ threshold: 1000 }] },
    { freeShippingFrom: '500' },
    { ...anyone, hasFreeShipping: true },
    [[1000, undefined]],
  ],
  [
    'exclude those that do not apply to a cart with only KLV Daily products',
    { offers: [{ threshold: 300, klv_only: '0' }, { threshold: 900 }, { threshold: 600 }] },
    { freeShippingFrom: 500 },
    { ...anyone, hasOnlyDailyProducts: true },
    [
      [600, undefined],
      [900, 600],
    ],
  ],
  [
    'exclude the cart promotion if there is a free shipping limit',
    { offers: [] },
    { freeShippingFrom: 500, promotion: { target_amount: 800 } },
    anyone,
    [[500, undefined]],
  ],
  [
    'exclude the cart promotion for a cart without products',
    {},
    { promotion: { target_amount: 800 } },
    { ...anyone, hasNoProducts: true },
    [],
  ],
  [
    'exclude those without a numeric threshold',
    { offers: [{ threshold: 'Rs 500' }, {}, { threshold: '' }] },
    { freeShippingFrom: 'Rs 500', promotion: { target_amount: 800 } },
    anyone,
    [[800, undefined]],
  ],
  ['are empty if the server sends no configuration for them', null, { freeShippingFrom: 500 }, anyone, []],
])('the progressive offers %s', (_, stored, targets, conditions, expected) => {
  expect(steps(getApplicableOffers(getProgressiveOffers(stored, targets), conditions))).toEqual(expected);
});

it('returns the next offer until the last one is unlocked', () => {
  const offers = getProgressiveOffers({ offers: [{ threshold: 500 }, { threshold: 1000 }] }, {});
  const getNextThreshold = (total: number) => findNextOffers(offers, total).nearestOffer?.threshold;
  expect([0, 499.99, 500, 1000].map(getNextThreshold)).toEqual([500, 500, 1000, undefined]);
});

it('omits a text of an offer if the server sends a number or an object instead of a string', () => {
  const [offer] = getProgressiveOffers({ offers: [{ threshold: 500, message: 7, offerText: {}, successMessage: 'Won' }] }, {});
  expect(offer).toEqual({ threshold: 500, successMessage: 'Won' });
});
