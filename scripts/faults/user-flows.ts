import type { BrowserContextOptions, Locator, Page } from 'playwright-core';

import { ASHA, OMAR } from '../../journeys/customers';
import { firstVisible } from '../../journeys/elements';
import { SEA_BREAM, paymentButton } from '../../journeys/steps';

/** One step of a user flow. Until `goal` is visible, the customer tries the `actions` whose elements are visible, the last one first. */
export interface Step {
  goal: FindElement;
  actions?: Action[];
}
type FindElement = (page: Page) => Locator;
/** Taps the element, or enters the text `fill`. A function can fetch this text first, for example an OTP. */
type Action = [find: FindElement, fill?: string | ((page: Page) => Promise<string>)];

export interface UserFlow {
  steps: Step[];
  /** Must be visible after the next launch. By default, this is the goal of the last step. */
  goalAfterRestart?: FindElement;
  path?: string;
  /** The country of a customer who has used the app before. Absent for a first launch. */
  country?: 'IN' | 'AE';
  /** A location in `country` that replaces the default location. */
  location?: { city?: string; subcity?: string; locality?: string; pincode?: string };
  /** False if the exact location is missing, so that the home screen asks for it. */
  hasPin?: false;
  /** The phone number of the signed-in customer, or "new" for a new one. Absent for a guest. */
  customer?: string;
  /** Minutes since each of the customer's orders was placed. */
  ordersAgo?: number[];
  flags?: Record<string, string>;
  context?: BrowserContextOptions;
}

const id =
  (name: string | RegExp): FindElement =>
  (page) =>
    firstVisible(page.getByTestId(name));
const text =
  (content: string): FindElement =>
  (page) =>
    firstVisible(page.getByText(content));
const button =
  (name: string): FindElement =>
  (page) =>
    firstVisible(page.getByRole('button', { name }));
const within =
  (parent: string, name: string): FindElement =>
  (page) =>
    firstVisible(page.getByTestId(parent).getByTestId(name));
const textWithin =
  (parent: string, content: string): FindElement =>
  (page) =>
    firstVisible(page.getByTestId(parent).getByText(content, { exact: true }));

/** An element from which a customer can start again after getting stuck. */
export const startingPoint = id(/^(addToCart|search-address|getStarted)$/);

const AT_INDIRANAGAR = {
  geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 },
  permissions: ['geolocation'],
};
const AT_HSR = { ...AT_INDIRANAGAR, geolocation: { latitude: 12.9117, longitude: 77.639, accuracy: 20 } };
const PRAWNS_CARD = 'productCard-1340';
const SEA_BREAM_PATH = `/mobile/app/product/${SEA_BREAM}`;

const PAY_BUTTON: FindElement = (page) => paymentButton(page, 'paid');
const REFUSE_BUTTON: FindElement = (page) => paymentButton(page, 'refused');

const GAME_BANNER: FindElement = (page) => firstVisible(page.getByRole('button', { name: 'predict', exact: true }));

const searchField: FindElement = (page) => firstVisible(page.locator('input[data-testid=search]'));

const productsVisible: Step = { goal: id('addToCart') };
/** The onboarding with a map starts with a sign-in screen. This action skips it. */
const skipSignIn: Action = [id('skip')];
const selectLocationBySearch = (name: string): Action[] => [[id('search-address'), name], [id('selectAddress')], [id('confirmLocation')]];
/** Selects a location without a map. The app also offers this if the onboarding configuration fails to load. */
const selectPincode = (pincode: string, locality: string): Action[] => [
  [id('getStarted')],
  [id('pincodeInput')],
  [(page) => firstVisible(page.locator('input[data-testid=pincodeInput]')), pincode],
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
const goToCheckout: Action[] = [[id('incrementButton')], [id('goToCart')], [id('proceedToCheckoutButton')]];
const readOtp = async (page: Page) =>
  ((await (await page.request.get('/shop/log')).json()) as { code?: { text: string } }).code?.text ?? '';
const signIn = (mobile: string): Action[] => [
  [id('resendOTP')],
  [id('Account')],
  [id('signInButton')],
  [id('login')],
  [id('phoneNumber'), mobile],
  [(page) => page.getByTestId('login').last()],
  [id('otpInput0'), readOtp],
];
const accountFlow: Pick<UserFlow, 'country' | 'customer' | 'path'> = { country: 'IN', customer: ASHA, path: '/mobile/app/profile' };
const selectCity: Action[] = [
  [id('getStarted')],
  [id('citySelection')],
  [id('city-Sharjah')],
  [id('localityInput'), 'NAHDA'],
  [id('locality-Al Nahda')],
];

/** The user flows. Each screen that sends API calls must be part of one of them. */
export const USER_FLOWS: Record<string, UserFlow> = {
  'first launch with a location search': {
    steps: [
      { ...productsVisible, actions: [skipSignIn, ...selectLocationBySearch('Indiranagar'), ...selectPincode('560038', 'Defence Colony')] },
    ],
  },
  'first launch with the device location': {
    steps: [
      { ...productsVisible, actions: [skipSignIn, ...selectLocationBySearch('Indiranagar'), [id('getStarted')], [id('currentLocation')]] },
    ],
    context: AT_INDIRANAGAR,
  },
  'first launch in the UAE': {
    steps: [
      {
        goal: id('selectCountry-AE'),
        actions: [[id('getStarted')], [id('search-address'), 'nowhere at all'], [id('switchCountry')], skipSignIn],
      },
      {
        ...productsVisible,
        actions: [[id('switchCountry')], skipSignIn, ...selectLocationBySearch('Al Barsha'), ...selectCity, [id('selectCountry-AE')]],
      },
    ],
    goalAfterRestart: text('AED'),
  },
  'first launch with a pincode': {
    flags: { geo_location_onboarding: '0' },
    steps: [{ ...productsVisible, actions: [skipSignIn, ...selectPincode('560038', 'Defence Colony')] }],
  },
  'first launch in the UAE with a list of cities': {
    flags: { geo_location_onboarding: '0' },
    steps: [
      { goal: id('selectCountry-AE'), actions: [[id('getStarted')], [id('switchCountry')], skipSignIn] },
      { ...productsVisible, actions: [[id('switchCountry')], skipSignIn, ...selectCity, [id('selectCountry-AE')]] },
    ],
    goalAfterRestart: text('AED'),
  },
  'later launch': { country: 'IN', steps: [productsVisible] },
  'changing the quantity of a product': {
    country: 'IN',
    steps: [
      { goal: textWithin(PRAWNS_CARD, '1'), actions: [[within(PRAWNS_CARD, 'addToCart')]] },
      { goal: textWithin(PRAWNS_CARD, '2'), actions: [[within(PRAWNS_CARD, 'increment')]] },
      { goal: textWithin(PRAWNS_CARD, '1'), actions: [[within(PRAWNS_CARD, 'decrement')]] },
    ],
  },
  'changing the delivery location': {
    country: 'IN',
    steps: [
      productsVisible,
      {
        goal: (page) => firstVisible(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
        actions: [[id('changeLocationScreen')], ...selectLocationBySearch('Koramangala'), ...selectPincode('560034', 'Koramangala')],
      },
      productsVisible,
    ],
    goalAfterRestart: (page) => firstVisible(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
  },
  favourites: { country: 'IN', customer: ASHA, path: '/mobile/app/favorites', steps: [{ goal: id('productCard-1410') }] },
  checkout: {
    country: 'IN',
    customer: ASHA,
    steps: [
      { goal: textWithin(PRAWNS_CARD, '2'), actions: [[within(PRAWNS_CARD, 'addToCart')], [within(PRAWNS_CARD, 'increment')]] },
      {
        goal: id('proceedToReviewButton'),
        actions: [[id('goBack')], [id('Cart')], [id('proceedToCheckoutButton')], [id('addressItem-501')]],
      },
      { goal: id('placeOrderButton'), actions: [[id('proceedToReviewButton')]] },
    ],
    goalAfterRestart: id('addToCart'),
  },
  search: {
    country: 'IN',
    path: '/mobile/app/search',
    steps: [
      { goal: id(/^productCard-/), actions: [[searchField, 'prawns'], [id(/^popularSearch/)]] },
      { goal: id('WhatsappShare'), actions: [[id('retryButton')], [button('Tiger Prawns - Large')], [searchField, 'tiger']] },
    ],
    goalAfterRestart: searchField,
  },
  'filtering a category': {
    country: 'IN',
    steps: [{ goal: text('Red Mullet - Whole'), actions: [[text('Fish & Seafood')], [button('Sea fish')]] }],
    goalAfterRestart: id('addToCart'),
  },
  'KLV Daily': { country: 'IN', path: '/mobile/app/groceries', steps: [{ goal: within('page-grocery', 'addToCart') }] },
  'sign-in': {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [{ goal: text('Hi, Asha Menon'), actions: signIn(ASHA) }],
  },
  registration: {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [
      { goal: id('registerButton'), actions: signIn('9000000001') },
      { goal: text('Hi, Ravi Kumar'), actions: [[id('Account')], [id('registerButton')], [id('name'), 'Ravi Kumar']] },
    ],
  },
  'account deletion': {
    ...accountFlow,
    steps: [
      {
        goal: text('Hi, Guest'),
        actions: [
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
  'changing the delivery location by pincode': {
    country: 'IN',
    flags: { geo_location_onboarding: '0' },
    steps: [
      {
        goal: (page) => firstVisible(page.getByTestId('changeLocationScreen').getByText('Koramangala')),
        actions: [[id('changeLocationScreen')], ...selectPincode('560034', 'Koramangala')],
      },
    ],
  },
  'featured products': {
    country: 'IN',
    steps: [
      {
        goal: text('Items in this combo'),
        actions: [
          [(page) => firstVisible(page.getByTestId('bannerPress').filter({ has: page.locator('img[src*="/prawns"]') }))],
          [text('Seafood Combo')],
        ],
      },
    ],
    goalAfterRestart: id('addToCart'),
  },
  'account menu': {
    ...accountFlow,
    steps: [
      { goal: text('Referral bonus for inviting Ravi'), actions: [[id('kelcoin')]] },
      { goal: text('Refund for order'), actions: [[id('goBack')], [id('storeCredit')]] },
      { goal: text('When will my order arrive?'), actions: [[id('goBack')], [id('Faq')]] },
      { goal: text('How we use it'), actions: [[id('goBack')], [id('Privacy')]] },
      { goal: text('I no longer need the app'), actions: [[id('goBack')], [id('accountPrivacy')], [text('Request to delete account')]] },
    ],
    goalAfterRestart: id('kelcoin'),
  },
  'saved cards': {
    country: 'AE',
    customer: OMAR,
    path: '/mobile/app/account/savedcards',
    steps: [{ goal: text('4111 **** **** 1111') }],
  },
  'contact details': {
    ...accountFlow,
    path: '/mobile/app/contact',
    // If the app closes this screen because of a fault, the customer can open it again from the account.
    steps: [{ goal: id('phoneNumberText'), actions: [[id('Account')], [text('Contact Us')], [id('contactDetailsButton')]] }],
    goalAfterRestart: id('contactDetailsButton'),
  },
  'membership plan': {
    ...accountFlow,
    path: '/mobile/app/vip',
    steps: [{ goal: id('changePlanButton'), actions: [[id('Cart')], [id('subscriptionPlanBuyButton')], [id('vipPlan-9001')]] }],
    goalAfterRestart: id(/^(Cart|subscriptionPlanBuyButton|continueShopping)$/),
  },
  'new address for a new location': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM_PATH,
    location: { locality: 'HSR Layout', pincode: '560102' },
    context: AT_HSR,
    steps: [
      { goal: id('street1'), actions: [...goToCheckout, [id('addNewAddressButton')]] },
      { goal: textWithin('addressCard', 'Rose Villa'), actions: saveAddress },
      { goal: id('proceedToReviewButton'), actions: [[id('continueButton')]] },
    ],
    goalAfterRestart: id('goToCart'),
  },
  'new address found by search': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM_PATH,
    steps: [
      { goal: id('proceedToReviewButton'), actions: goToCheckout },
      {
        goal: id('street1'),
        actions: [
          [id('changeAddressButton')],
          [id(/^addNewAddress(Button)?$/)],
          [id('search-address'), 'Jayanagar'],
          [id('selectAddress')],
          [id('confirmLocationButton')],
        ],
      },
      { goal: text('Rose Villa'), actions: saveAddress },
    ],
    goalAfterRestart: id('goToCart'),
  },
  'missing map pin': {
    country: 'IN',
    hasPin: false,
    customer: ASHA,
    steps: [
      {
        goal: (page) => firstVisible(page.getByTestId('changeLocationScreen').getByText('Work')),
        actions: [[within('addressModal', 'retry')], [textWithin('addressModal', 'Work')]],
      },
    ],
    goalAfterRestart: id('addToCart'),
  },
  'switching the country': {
    country: 'IN',
    path: '/mobile/app/profile',
    steps: [
      {
        goal: text('OMR'),
        actions: [[id('Home')], [id('Account')], [text('Change Country')], [id('selectCountry-OM')], ...selectLocationBySearch('Qurum')],
      },
    ],
    goalAfterRestart: id('switchCountry'),
  },
  coupon: {
    country: 'IN',
    customer: ASHA,
    path: '/mobile/app/product/tiger-prawns-large',
    steps: [
      { goal: id('applyCouponButton'), actions: [...goToCheckout, [id('proceedToReviewButton')]] },
      { goal: id('removeCouponButton'), actions: [[id('applyCouponButton')], [id('applyButton')]] },
      { goal: id('applyCouponButton'), actions: [[id('removeCouponButton')]] },
    ],
    goalAfterRestart: id('goToCart'),
  },
  'cash on delivery after a refused payment': {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM_PATH,
    steps: [
      {
        goal: REFUSE_BUTTON,
        actions: [...goToCheckout, [id('proceedToReviewButton')], [id('placeOrderButton')], [id('retryPaymentButton')]],
      },
      { goal: id('cashOnDeliveryButton'), actions: [[REFUSE_BUTTON]] },
      // The button for cash on delivery may be covered by the payment screen of the gateway. In this case, refuse the payment first.
      { goal: id(/^(continueButton|refreshView)$/), actions: [[id('cashOnDeliveryButton')], [REFUSE_BUTTON]] },
    ],
    goalAfterRestart: id('incrementButton'),
  },
  'order cancellation': {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [0],
    path: '/mobile/app/orders',
    steps: [{ goal: text('canceled'), actions: [[id('refreshView')], [id('retryButton')], [id('cancelOrder')], [text('Yes')]] }],
  },
  'order rating': {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [60],
    steps: [
      { goal: id('submitRating'), actions: [[id('star-4')]] },
      { goal: id('addToCart'), actions: [[id('submitRating')], [id('reason-Delivery')]] },
    ],
  },
  'cooking videos': {
    country: 'IN',
    path: '/mobile/app/products/marinated',
    steps: [
      {
        goal: text('How to cook Prawns'),
        actions: [
          [id('goBack')],
          [textWithin('page-home', 'Marinated')],
          [(page) => firstVisible(page.getByTestId('bannerPress').filter({ has: page.locator('img[src*="cooking-instructions"]') }))],
        ],
      },
    ],
    goalAfterRestart: id(/^productCard-/),
  },
  recipe: {
    country: 'IN',
    path: '/mobile/app/product/prawns-medium-peeled',
    steps: [
      { goal: text('Goan prawn curry'), actions: [[id('retryButton')], [id('tab-Recipe')], [id('retry')]] },
      { goal: text('Buy Ingredients'), actions: [[id('recipe-31')]] },
    ],
    goalAfterRestart: id(/^(addToCart|tab-Recipe)$/),
  },
  'special product list': {
    country: 'IN',
    path: '/mobile/app/special/grill_night',
    // If the products fail to load, the app leaves this screen. A category on the home screen contains the same products.
    steps: [{ goal: text('Beef T-Bone Steak'), actions: [[text('Grill Night')]] }],
  },
  'reporting an issue': {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [60],
    path: '/mobile/app/orders',
    steps: [
      { goal: id('viewInvoice'), actions: [[id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]] },
      {
        goal: text('Missing items'),
        actions: [[id('helpButton')], [id('goBack')], [id(/^orderedItem-/)], [id('refreshView')], [id('retryButton')]],
      },
      { goal: id('submitButton'), actions: [[text('Missing items')], [id('retryButton')]] },
    ],
    goalAfterRestart: id(/^orderedItem-/),
  },
  'order tracking': {
    country: 'IN',
    customer: ASHA,
    ordersAgo: [3],
    path: '/mobile/app/orders',
    steps: [{ goal: id('riderMap'), actions: [[id('trackOrder')], [id('refreshView')], [id('retryButton')]] }],
    goalAfterRestart: id('trackOrder'),
  },
  purchase: {
    country: 'IN',
    customer: ASHA,
    path: SEA_BREAM_PATH,
    steps: [
      { goal: id('goToCart'), actions: [[id('incrementButton')]] },
      {
        goal: PAY_BUTTON,
        actions: [
          [id('goToCart')],
          [id('proceedToCheckoutButton')],
          [id('proceedToReviewButton')],
          [id('placeOrderButton')],
          [id('retryPaymentButton')],
        ],
      },
      { goal: id(/^(continueButton|refreshView)$/), actions: [[id('retryPaymentButton')], [PAY_BUTTON]] },
    ],
    goalAfterRestart: id('incrementButton'),
  },
  'first purchase': {
    country: 'IN',
    customer: 'new',
    path: SEA_BREAM_PATH,
    steps: [
      {
        goal: PAY_BUTTON,
        actions: [
          ...goToCheckout,
          [id('addNewAddressButton')],
          [id('confirmLocationButton')],
          ...saveAddress,
          [id('continueButton')],
          [id('proceedToReviewButton')],
          [id('placeOrderButton')],
        ],
      },
      { goal: text('Thank you for your purchase'), actions: [[PAY_BUTTON]] },
    ],
    goalAfterRestart: id('incrementButton'),
  },
  'prediction game': {
    country: 'IN',
    customer: ASHA,
    steps: [
      { goal: id('predictionTeam'), actions: [[GAME_BANNER], [id('refetch')]] },
      { goal: id('predictionShareButton'), actions: [[id('refetch')], [id('predictionSaveButton')], [id('predictionTeam')]] },
      {
        goal: (page) => firstVisible(page.getByText('Your Prediction', { exact: true })),
        actions: [[id('goBack')], [GAME_BANNER], [id('refetch')], [id('navigationButton')]],
      },
    ],
    goalAfterRestart: id('addToCart'),
  },
};
