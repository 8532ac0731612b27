import type { BrowserContextOptions, Locator, Page } from 'playwright-core';

/** The shopper wants to see `goal`, and until then presses or fills the last thing of `tries` that shows. */
export interface Step {
  goal: See;
  tries?: Try[];
}
type See = (page: Page) => Locator;
type Try = [see: See, fill?: string];

export interface Road {
  steps: Step[];
  /** What must show after the next launch; the last step's goal when it names none. */
  kept?: See;
  path?: string;
  /** Where the shopper lives who has used the app before. */
  place?: Record<string, string>;
  /** The mobile number of who is signed in. */
  customer?: string;
  /** Minutes since each of the customer's orders was placed. */
  ordersAgo?: number[];
  flags?: Record<string, string>;
  context?: BrowserContextOptions;
}

export const seen = (locator: Locator): Locator => locator.filter({ visible: true }).first();
const id = (name: string | RegExp): See => (page) => seen(page.getByTestId(name));
const text = (words: string): See => (page) => seen(page.getByText(words));
const within = (parent: string, name: string): See => (page) => seen(page.getByTestId(parent).getByTestId(name));
const textWithin = (parent: string, words: string): See => (page) =>
  seen(page.getByTestId(parent).getByText(words, { exact: true }));

/** What somebody can begin with, whose road has ended nowhere. */
export const wayIn = id(/^(addToCart|search-address|getStarted)$/);

const INDIRANAGAR = {
  appid: 'k'.repeat(32), country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038',
  gcmid: '', express_store_id: '', geoLat: '', geoLng: '',
};
const AT_INDIRANAGAR = {
  geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 },
  permissions: ['geolocation'],
};
const FISH = 'productCard-1340';

const PAY: See = (page) => page.frameLocator('iframe[title=Payment]').locator('button[value=paid]');

const products: Step = { goal: id('addToCart') };
/** A new shopper is asked to sign in first. */
const later: Try = [id('skip')];
const bySearch = (place: string): Try[] => [[id('search-address'), place], [id('selectAddress')], [id('confirmLocation')]];
/** The onboarding without a map, which also serves when the one with a map can't be had. */
const byPincode = (pincode: string, locality: string): Try[] => [
  [id('getStarted')], [id('pincodeInput')], [(page) => seen(page.locator('input[data-testid=pincodeInput]')), pincode],
  [id('confirmButton')], [id(`locality-${locality}`)],
];
const byCity: Try[] = [
  [id('getStarted')], [id('citySelection')], [id('city-Sharjah')], [id('localityInput'), 'NAHDA'], [id('locality-Al Nahda')],
];

/** Every screen that asks the servers for something stands on one of these. */
export const ROADS: Record<string, Road> = {
  'install, by search': {
    steps: [{ ...products, tries: [later, ...bySearch('Indiranagar'), ...byPincode('560038', 'Defence Colony')] }],
  },
  'install, by position': {
    steps: [{ ...products, tries: [later, ...bySearch('Indiranagar'), [id('getStarted')], [id('currentLocation')]] }],
    context: AT_INDIRANAGAR,
  },
  'install, Emirates': {
    steps: [
      { goal: id('selectCountry-AE'), tries: [[id('getStarted')], [id('search-address'), 'nowhere at all'], [id('switchCountry')], later] },
      { ...products, tries: [[id('switchCountry')], later, ...bySearch('Al Barsha'), ...byCity, [id('selectCountry-AE')]] },
    ],
    kept: text('AED'),
  },
  'install, by pincode': {
    flags: { geo_location_onboarding: '0' },
    steps: [{ ...products, tries: [later, ...byPincode('560038', 'Defence Colony')] }],
  },
  'install, Emirates by city': {
    flags: { geo_location_onboarding: '0' },
    steps: [
      { goal: id('selectCountry-AE'), tries: [[id('getStarted')], [id('switchCountry')], later] },
      { ...products, tries: [[id('switchCountry')], later, ...byCity, [id('selectCountry-AE')]] },
    ],
    kept: text('AED'),
  },
  launch: { place: INDIRANAGAR, steps: [products] },
  buy: {
    place: INDIRANAGAR,
    steps: [
      { goal: textWithin(FISH, '1'), tries: [[within(FISH, 'addToCart')]] },
      { goal: textWithin(FISH, '2'), tries: [[within(FISH, 'increment')]] },
      { goal: textWithin(FISH, '1'), tries: [[within(FISH, 'decrement')]] },
    ],
  },
  move: {
    place: INDIRANAGAR,
    steps: [
      products,
      {
        goal: (page) => seen(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
        tries: [[id('changeLocationScreen')], ...bySearch('Koramangala'), ...byPincode('560034', 'Koramangala')],
      },
      products,
    ],
    kept: (page) => seen(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
  },
  favourites: {
    place: INDIRANAGAR, customer: '9876543210',
    steps: [{ goal: id('productCard-1410'), tries: [[id('Favorites')]] }],
    kept: id('addToCart'),
  },
  checkout: {
    place: INDIRANAGAR, customer: '9876543210',
    steps: [
      { goal: textWithin(FISH, '2'), tries: [[within(FISH, 'addToCart')], [within(FISH, 'increment')]] },
      { goal: id('proceedToReviewButton'), tries: [[id('goBack')], [id('Cart')], [id('proceedToCheckoutButton')], [id('addressItem-501')]] },
      { goal: id('placeOrderButton'), tries: [[id('proceedToReviewButton')]] },
    ],
    kept: id('addToCart'),
  },
  recipe: {
    place: INDIRANAGAR, path: '/mobile/app/product/prawns-medium-peeled',
    steps: [
      { goal: text('Goan prawn curry'), tries: [[id('retryButton')], [id('tab-Recipe')], [id('retry')]] },
      { goal: text('Buy Ingredients'), tries: [[id('recipe-31')]] },
    ],
    kept: id(/^(addToCart|tab-Recipe)$/),
  },
  'gathered products': {
    place: INDIRANAGAR, path: '/mobile/app/special/grill_night',
    steps: [{ goal: text('Beef T-Bone Steak') }],
  },
  orders: {
    place: INDIRANAGAR, customer: '9876543210', ordersAgo: [60], path: '/mobile/app/orders',
    steps: [
      { goal: id('viewInvoice'), tries: [[id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]] },
      { goal: text('Missing items'), tries: [[id('helpButton')], [id('goBack')], [id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]] },
      { goal: id('submitButton'), tries: [[text('Missing items')], [id('retryButton')]] },
    ],
    kept: id(/^orderedItem-/),
  },
  tracking: {
    place: INDIRANAGAR, customer: '9876543210', ordersAgo: [3], path: '/mobile/app/orders',
    steps: [{ goal: id('riderMap'), tries: [[id('trackOrder')], [id('refreshView')], [id('retryButton')]] }],
    kept: id('trackOrder'),
  },
  purchase: {
    place: INDIRANAGAR, customer: '9876543210', path: '/mobile/app/product/sea-bream-whole-cleaned',
    steps: [
      { goal: id('goToCart'), tries: [[id('incrementButton')]] },
      { goal: PAY, tries: [[id('goToCart')], [id('proceedToCheckoutButton')], [id('proceedToReviewButton')], [id('placeOrderButton')], [id('retryPaymentButton')]] },
      { goal: id(/^(continueButton|refreshView)$/), tries: [[PAY]] },
    ],
    kept: id('incrementButton'),
  },
  link: {
    place: INDIRANAGAR, customer: '9876543210', path: '/mobile/app/favorites',
    steps: [{ goal: text('Chicken Breast - Boneless') }],
  },
};
