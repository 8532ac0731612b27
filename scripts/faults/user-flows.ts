import type { BrowserContextOptions, Locator, Page } from 'playwright-core';

/** One step of a user flow. Until `goal` is visible, the customer taps or fills in the last visible element of `tries`. */
export interface Step {
  goal: FindElement;
  tries?: Action[];
}
type FindElement = (page: Page) => Locator;
/** The text to fill in may have to be fetched first, such as an OTP. */
type Action = [see: FindElement, fill?: string | ((page: Page) => Promise<string>)];

export interface UserFlow {
  steps: Step[];
  /** Must be visible after the next launch. By default, this is the goal of the last step. */
  kept?: FindElement;
  path?: string;
  /**
   * The country of a customer who has used the app before and has marked the exact
   * location on the map. Absent for a first launch.
   */
  country?: 'IN' | 'AE';
  /** A location in `country` that replaces the default location. */
  place?: { city?: string; subcity?: string; locality?: string; pincode?: string };
  /** False if the exact location is missing, so that the home screen asks for it. */
  hasPin?: false;
  /** The mobile number of the signed-in customer, or "new" for a new one. Absent for a guest. */
  customer?: string;
  /** Minutes since each of the customer's orders was placed. */
  ordersAgo?: number[];
  flags?: Record<string, string>;
  context?: BrowserContextOptions;
}

export const seen = (locator: Locator): Locator => locator.filter({ visible: true }).first();
const id =
  (name: string | RegExp): FindElement =>
  (page) =>
    seen(page.getByTestId(name));
const text =
  (words: string): FindElement =>
  (page) =>
    seen(page.getByText(words));
const button =
  (name: string): FindElement =>
  (page) =>
    seen(page.getByRole('button', { name }));
const within =
  (parent: string, name: string): FindElement =>
  (page) =>
    seen(page.getByTestId(parent).getByTestId(name));
const textWithin =
  (parent: string, words: string): FindElement =>
  (page) =>
    seen(page.getByTestId(parent).getByText(words, { exact: true }));

/** An element from which a customer can start again after getting stuck. */
export const startingPoint = id(/^(addToCart|search-address|getStarted)$/);

const AT_INDIRANAGAR = {
  geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 },
  permissions: ['geolocation'],
};
const ASHA = '9876543210';
const AT_HSR = { ...AT_INDIRANAGAR, geolocation: { latitude: 12.9117, longitude: 77.639, accuracy: 20 } };
const FISH = 'productCard-1340';
const SEA_BREAM = '/mobile/app/product/sea-bream-whole-cleaned';

const atGateway =
  (outcome: string): FindElement =>
  (page) =>
    page.frameLocator('iframe[title=Payment]').locator(`button[value=${outcome}]`);
const PAY = atGateway('paid');
const REFUSE = atGateway('refused');

const GAME: FindElement = (page) => seen(page.getByRole('button', { name: 'predict', exact: true }));

const searchField: FindElement = (page) => seen(page.locator('input[data-testid=search]'));

const products: Step = { goal: id('addToCart') };
/** A new customer sees the sign-in screen first, and skips it. */
const later: Action = [id('skip')];
const bySearch = (place: string): Action[] => [[id('search-address'), place], [id('selectAddress')], [id('confirmLocation')]];
/** The onboarding without a map. It also appears if the onboarding with a map can't load. */
const byPincode = (pincode: string, locality: string): Action[] => [
  [id('getStarted')],
  [id('pincodeInput')],
  [(page) => seen(page.locator('input[data-testid=pincodeInput]')), pincode],
  [id('confirmButton')],
  [id(`locality-${locality}`)],
];
const saveAddress: Action[] = [
  [id('closeMapSheet')],
  [id('saveAddressButton')],
  [id('street2'), 'Garden Road'],
  [id('street1'), 'Rose Villa'],
];
/** The steps from a product to the delivery options. */
const toCheckout: Action[] = [[id('incrementButton')], [id('goToCart')], [id('proceedToCheckoutButton')]];
const sentCode = async (page: Page) =>
  ((await (await page.request.get('/shop/log')).json()) as { code?: { text: string } }).code?.text ?? '';
const signInAs = (mobile: string): Action[] => [
  [id('resendOTP')],
  [id('Account')],
  [id('signInButton')],
  [id('login')],
  [id('phoneNumber'), mobile],
  [(page) => page.getByTestId('login').last()],
  [id('otpInput0'), sentCode],
];
const inAccount: Pick<UserFlow, 'country' | 'customer' | 'path'> = { country: 'IN', customer: ASHA, path: '/mobile/app/profile' };
const byCity: Action[] = [
  [id('getStarted')],
  [id('citySelection')],
  [id('city-Sharjah')],
  [id('localityInput'), 'NAHDA'],
  [id('locality-Al Nahda')],
];

/** The user flows. Each screen that sends API calls must be part of one of them. */
export const USER_FLOWS: Record<string, UserFlow> = {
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
  launch: { country: 'IN', steps: [products] },
  buy: {
    country: 'IN',
    steps: [
      { goal: textWithin(FISH, '1'), tries: [[within(FISH, 'addToCart')]] },
      { goal: textWithin(FISH, '2'), tries: [[within(FISH, 'increment')]] },
      { goal: textWithin(FISH, '1'), tries: [[within(FISH, 'decrement')]] },
    ],
  },
  move: {
    country: 'IN',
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
  favourites: { country: 'IN', customer: ASHA, path: '/mobile/app/favorites', steps: [{ goal: id('productCard-1410') }] },
  checkout: {
    country: 'IN',
    customer: ASHA,
    steps: [
      { goal: textWithin(FISH, '2'), tries: [[within(FISH, 'addToCart')], [within(FISH, 'increment')]] },
      {
        goal: id('proceedToReviewButton'),
        tries: [[id('goBack')], [id('Cart')], [id('proceedToCheckoutButton')], [id('addressItem-501')]],
      },
      { goal: id('placeOrderButton'), tries: [[id('proceedToReviewButton')]] },
    ],
    kept: id('addToCart'),
  },
  search: {
    country: 'IN',
    path: '/mobile/app/search',
    steps: [
      { goal: id(/^productCard-/), tries: [[searchField, 'prawns'], [id(/^popularSearch/)]] },
      { goal: id('WhatsappShare'), tries: [[id('retryButton')], [button('Tiger Prawns - Large')], [searchField, 'tiger']] },
    ],
    kept: searchField,
  },
  category: {
    country: 'IN',
    steps: [{ goal: text('Red Mullet - Whole'), tries: [[text('Fish & Seafood')], [button('Sea fish')]] }],
    kept: id('addToCart'),
  },
  'daily store': { country: 'IN', path: '/mobile/app/groceries', steps: [{ goal: within('page-grocery', 'addToCart') }] },
  'sign in': {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [{ goal: text('Hi, Asha Menon'), tries: signInAs(ASHA) }],
  },
  registration: {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [
      { goal: id('registerButton'), tries: signInAs('9000000001') },
      { goal: text('Hi, Ravi Kumar'), tries: [[id('Account')], [id('registerButton')], [id('name'), 'Ravi Kumar']] },
    ],
  },
  deletion: {
    ...inAccount,
    steps: [
      {
        goal: text('Hi, Guest'),
        tries: [
          [id('Account')],
          [id('accountPrivacy')],
          [text('Request to delete account')],
          [text('I no longer need the app')],
          [id('subscribeButton')],
          [id('okButton')],
          [id('closeButton')],
        ],
      },
    ],
  },
  'move by pincode': {
    country: 'IN',
    flags: { geo_location_onboarding: '0' },
    steps: [
      {
        goal: (page) => seen(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
        tries: [[id('changeLocationScreen')], ...byPincode('560034', 'Koramangala')],
      },
    ],
  },
  'featured products': {
    country: 'IN',
    steps: [
      {
        goal: text('Items in this combo'),
        tries: [
          [(page) => seen(page.getByTestId('bannerPress').filter({ has: page.locator('img[src*="/prawns"]') }))],
          [text('Seafood Platter')],
        ],
      },
    ],
    kept: id('addToCart'),
  },
  account: {
    ...inAccount,
    steps: [
      { goal: text('Referral bonus for inviting Ravi'), tries: [[id('kelcoin')]] },
      { goal: text('Refund for order'), tries: [[id('goBack')], [id('storeCredit')]] },
      { goal: text('When will my order arrive?'), tries: [[id('goBack')], [id('Faq')]] },
      { goal: text('What we do with it'), tries: [[id('goBack')], [id('Privacy')]] },
      { goal: text('I no longer need the app'), tries: [[id('goBack')], [id('accountPrivacy')], [text('Request to delete account')]] },
    ],
    kept: id('kelcoin'),
  },
  'saved cards': {
    country: 'AE',
    customer: '501234567',
    path: '/mobile/app/account/savedcards',
    steps: [{ goal: text('4111 **** **** 1111') }],
  },
  contact: {
    ...inAccount,
    path: '/mobile/app/contact',
    // If the screen opened too early and was closed again, the customer can open it from the account.
    steps: [{ goal: id('phoneNumberText'), tries: [[id('Account')], [text('Contact Us')], [id('contactDetailsButton')]] }],
    kept: id('contactDetailsButton'),
  },
  membership: {
    ...inAccount,
    path: '/mobile/app/vip',
    steps: [{ goal: id('changePlanButton'), tries: [[id('Cart')], [id('subscriptionPlanBuyButton')], [id('vipPlan-9001')]] }],
    kept: id(/^(Cart|subscriptionPlanBuyButton|continueShopping)$/),
  },
  'address list': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM,
    place: { locality: 'HSR Layout', pincode: '560102' },
    context: AT_HSR,
    steps: [
      { goal: id('street1'), tries: [...toCheckout, [id('addNewAddressButton')]] },
      { goal: textWithin('addressCard', 'Rose Villa'), tries: saveAddress },
      { goal: id('proceedToReviewButton'), tries: [[id('continueButton')]] },
    ],
    kept: id('goToCart'),
  },
  'address on the map': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM,
    steps: [
      { goal: id('proceedToReviewButton'), tries: toCheckout },
      {
        goal: id('street1'),
        tries: [
          [id('changeAddressButton')],
          [id(/^addNewAddress(Button)?$/)],
          [id('search-address'), 'Jayanagar'],
          [id('selectAddress')],
          [id('confirmLocationButton')],
        ],
      },
      { goal: text('Rose Villa'), tries: saveAddress },
    ],
    kept: id('goToCart'),
  },
  'home address': {
    country: 'IN',
    hasPin: false,
    customer: ASHA,
    steps: [
      {
        goal: (page) => seen(page.getByTestId('changeLocationScreen').getByText('Work')),
        tries: [[within('addressGate', 'retry')], [textWithin('addressGate', 'Work')]],
      },
    ],
    kept: id('addToCart'),
  },
  'another country': {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [
      {
        goal: text('OMR'),
        tries: [[id('Home')], [id('Account')], [text('Change Country')], [id('selectCountry-OM')], ...bySearch('Qurum')],
      },
    ],
    kept: id('switchCountry'),
  },
  coupon: {
    country: 'IN',
    customer: ASHA,
    path: '/mobile/app/product/tiger-prawns-large',
    steps: [
      { goal: id('applyCouponButton'), tries: [...toCheckout, [id('proceedToReviewButton')]] },
      { goal: id('removeCouponButton'), tries: [[id('applyCouponButton')], [id('applyButton')]] },
      { goal: id('applyCouponButton'), tries: [[id('removeCouponButton')]] },
    ],
    kept: id('goToCart'),
  },
  'unpaid order': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM,
    steps: [
      { goal: REFUSE, tries: [...toCheckout, [id('proceedToReviewButton')], [id('placeOrderButton')], [id('retryPaymentButton')]] },
      { goal: id('cashOnDeliveryButton'), tries: [[REFUSE]] },
      // Cash on delivery may also be visible below the payment screen of the gateway.
      { goal: id(/^(continueButton|refreshView)$/), tries: [[id('cashOnDeliveryButton')], [REFUSE]] },
    ],
    kept: id('incrementButton'),
  },
  cancellation: {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [0],
    path: '/mobile/app/orders',
    steps: [{ goal: text('canceled'), tries: [[id('refreshView')], [id('retryButton')], [id('cancelOrder')], [text('Yes')]] }],
  },
  rating: {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [60],
    steps: [
      { goal: id('submitRating'), tries: [[id('star-4')]] },
      { goal: id('addToCart'), tries: [[id('submitRating')], [id('reason-Delivery')]] },
    ],
  },
  'cooking videos': {
    country: 'IN',
    path: '/mobile/app/products/marinated',
    steps: [
      {
        goal: text('How to cook Prawns'),
        tries: [
          [id('goBack')],
          [textWithin('page-home', 'Marinated')],
          [(page) => seen(page.getByTestId('bannerPress').filter({ has: page.locator('img[src*="cooking-instructions"]') }))],
        ],
      },
    ],
    kept: id(/^productCard-/),
  },
  recipe: {
    country: 'IN',
    path: '/mobile/app/product/prawns-medium-peeled',
    steps: [
      { goal: text('Goan prawn curry'), tries: [[id('retryButton')], [id('tab-Recipe')], [id('retry')]] },
      { goal: text('Buy Ingredients'), tries: [[id('recipe-31')]] },
    ],
    kept: id(/^(addToCart|tab-Recipe)$/),
  },
  'gathered products': {
    country: 'IN',
    path: '/mobile/app/special/grill_night',
    // If the products fail to load, the app leaves this screen. A category on the home screen opens it again.
    steps: [{ goal: text('Beef T-Bone Steak'), tries: [[text('Grill Night')]] }],
  },
  orders: {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [60],
    path: '/mobile/app/orders',
    steps: [
      { goal: id('viewInvoice'), tries: [[id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]] },
      {
        goal: text('Missing items'),
        tries: [[id('helpButton')], [id('goBack')], [id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]],
      },
      { goal: id('submitButton'), tries: [[text('Missing items')], [id('retryButton')]] },
    ],
    kept: id(/^orderedItem-/),
  },
  tracking: {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [3],
    path: '/mobile/app/orders',
    steps: [{ goal: id('riderMap'), tries: [[id('trackOrder')], [id('refreshView')], [id('retryButton')]] }],
    kept: id('trackOrder'),
  },
  purchase: {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM,
    steps: [
      { goal: id('goToCart'), tries: [[id('incrementButton')]] },
      {
        goal: PAY,
        tries: [
          [id('goToCart')],
          [id('proceedToCheckoutButton')],
          [id('proceedToReviewButton')],
          [id('placeOrderButton')],
          [id('retryPaymentButton')],
        ],
      },
      { goal: id(/^(continueButton|refreshView)$/), tries: [[id('retryPaymentButton')], [PAY]] },
    ],
    kept: id('incrementButton'),
  },
  'first purchase': {
    country: 'IN',
    customer: 'new',
    path: SEA_BREAM,
    steps: [
      {
        goal: PAY,
        tries: [
          ...toCheckout,
          [id('addNewAddressButton')],
          [id('confirmLocationButton')],
          ...saveAddress,
          [id('continueButton')],
          [id('proceedToReviewButton')],
          [id('placeOrderButton')],
        ],
      },
      { goal: text('Thank you for your purchase'), tries: [[PAY]] },
    ],
    kept: id('incrementButton'),
  },
  game: {
    country: 'IN',
    customer: ASHA,
    steps: [
      { goal: id('predictionTeam'), tries: [[GAME], [id('refetch')]] },
      { goal: id('predictionShareButton'), tries: [[id('refetch')], [id('predictionSaveButton')], [id('predictionTeam')]] },
      {
        goal: (page) => seen(page.getByText('Your Prediction', { exact: true })),
        tries: [[id('goBack')], [GAME], [id('refetch')], [id('navigationButton')]],
      },
    ],
    kept: id('addToCart'),
  },
};
