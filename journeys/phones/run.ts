import { readFileSync } from 'node:fs';
import { after, before, test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import vm from 'node:vm';

import { getConfig } from 'expo/config';

import { findPhoneApp } from '../../scripts/lib/phone-apps.mjs';
import { ROOT, startShop } from '../../scripts/lib/project.mjs';
import { ASHA, OMAR } from '../customers';
import { storageOfReturningCustomer } from '../returning-customer';

import { Customer } from './customer';
import type { System } from './native/package-methods';
import { SimulatedDevice } from './native/simulated-device';
import { buyAsNewCustomer, payThrough, selectUnserviceableLocation } from './purchase';
import { CLASSIC_ONBOARDING, DEVELOPMENT, OUTSIDE_DELIVERY_AREA, TABS, UAE, shopScreens } from './screens';

interface StartState {
  /** The country where the app has been used before. Absent for a first launch. */
  country?: 'IN' | 'AE';
  /** The phone number of the signed-in customer. Absent for a guest. */
  mobile?: string;
  isDeveloper?: boolean;
}
const IN_INDIA: StartState = { country: 'IN', mobile: ASHA };
const IN_UAE: StartState = { country: 'AE', mobile: OMAR };

/** Milliseconds within which a bottom sheet or a screen normally opens after a tap. */
const SHEET_OPENING_MS = 200;
/** Delay after which the next tap no longer counts as part of a double tap. */
const DOUBLE_TAP_TIMEOUT_MS = 1000;

/** Matches the end of a module in the bundle, where Metro writes the ID of the module. */
const MODULE_END = /^\},(\d+),\[/gm;

/** Returns the app config that the native side passes to the app. */
function readManifest(origin: string, isDeveloper = false): object {
  for (const server of ['API', 'WEBSITE', 'STATIC']) process.env[`KELVARO_${server}_URL`] = `${origin}/`;
  const { exp } = getConfig(ROOT, { isPublicConfig: true, skipSDKVersionRequirement: true });
  return { ...exp, extra: { ...exp.extra, env: { ...exp.extra?.env, IS_DEV_ENV: isDeveloper } } };
}

/** Creates two orders, placed an hour ago and five minutes ago. Returns the route params of both. */
async function placeOrders({ network }: SimulatedDevice) {
  for (const minutesAgo of [60, 5]) await network.callMockServer('/shop/orders', { minutesAgo });
  const { orders } = (await network.callMockServer('/shop/ledger')) as { orders: { placedAt: string; parts: [{ id: string }] }[] };
  const [delivered, active] = orders
    .map(({ placedAt, parts }) => ({ orderId: parts[0].id, createdTimeStamp: placedAt }))
    .sort((one, other) => one.createdTimeStamp.localeCompare(other.createdTimeStamp));
  if (!delivered || !active) throw new Error('The mock server has no orders');
  return { delivered, active };
}

async function openScreens(customer: Customer, screens: Record<string, { params?: object; shows: string | RegExp }>): Promise<void> {
  for (const [name, { params, shows }] of Object.entries(screens)) {
    await customer.open(name, params);
    await customer.waitFor(shows);
    customer.goHome();
  }
}

/** Opens an image popup. The image may be taller than the screen. The device reports an error if the image can't be scrolled. */
async function openImagePopup(customer: Customer): Promise<void> {
  await customer.open('Why');
  await customer.tap('why-Safety Certified.');
  await customer.tap('imagePopup');
  customer.goHome();
}

/** Opens a bottom sheet above a footer with a shadow. The device reports an error if the footer would cover the sheet. */
async function openSheet(customer: Customer): Promise<void> {
  await customer.open('Product', { urlKey: 'seafood-combo', hasUrlKey: 1 });
  await customer.tap('comboItem-1341');
  await customer.waitFor('Bottom sheet backdrop');
}

async function rateLastOrder(customer: Customer): Promise<void> {
  await customer.tap('star-3');
  await customer.waitFor('ratingComment');
  await customer.tap('submitRating');
}

/**
 * The field `street4` opens a list of localities. Scrolling the form with a finger on this field must not open the list. A tap
 * must open the list, and close the keyboard of the field that had the focus.
 */
async function selectLocality(customer: Customer): Promise<void> {
  await customer.open('AddressForm');
  await customer.tap('street3');
  await customer.scrollFrom('street4');
  await setTimeout(SHEET_OPENING_MS);
  if (customer.getVisibleTexts().includes('Defence Colony')) throw new Error('Scrolling the form has opened the list');
  await customer.tap('street4');
  await customer.waitFor('Defence Colony');
  if (customer.device.views.focusedField) throw new Error('The keyboard covers the list');
}

/** The minus and plus buttons replace the "Add" button. A double tap on "Add" must trigger neither of them. */
async function doubleTapAdd(customer: Customer): Promise<void> {
  customer.device.start();
  await customer.tapQuickly('addToCart', 'decrement', 'decrement', 'decrement');
  await setTimeout(DOUBLE_TAP_TIMEOUT_MS);
  await customer.waitFor('decrement');
  await customer.tapQuickly('decrement');
  await customer.waitUntilHidden('decrement');
  await setTimeout(DOUBLE_TAP_TIMEOUT_MS);
  // The second quick tap is ignored as accidental. A third one on "+" counts, because the customer wants more of the product.
  await customer.tapQuickly('addToCart', 'increment', 'increment');
  await customer.waitFor('2');
}

/** The button that confirms the logout may appear where the logout button was. A double tap must not confirm the logout. */
async function doubleTapLogout(customer: Customer): Promise<void> {
  customer.device.start();
  await customer.open('HomeTab', { screen: 'Account' });
  await customer.waitFor('Hi, Asha Menon');
  await customer.tapQuickly('userLogin', 'okButton');
  await setTimeout(DOUBLE_TAP_TIMEOUT_MS);
  await customer.tapQuickly('okButton');
  await customer.waitUntilHidden('okButton');
}

/** A popup must be hidden while another screen is open, even if the tab that opened the popup stays mounted. */
async function leaveOpenPopup(customer: Customer): Promise<void> {
  customer.device.start();
  await customer.open('HomeTab', { screen: 'Account' });
  await customer.waitFor('Hi, Asha Menon');
  await customer.tap('userLogin');
  // On Android, the first of these screens opens while the popup is still opening.
  for (const [name, params] of [['Terms'], ['HomeTab', { screen: 'Cart' }], ['Terms']] as const) {
    await customer.open(name, params);
    await customer.waitUntilHidden('okButton');
    customer.goHome();
    await customer.open('HomeTab', { screen: 'Account' });
    await customer.waitFor('okButton');
  }
}

async function openShopScreens(customer: Customer): Promise<void> {
  const orders = await placeOrders(customer.device);
  customer.device.start();
  for (const [screen, text] of Object.entries(TABS)) {
    await customer.open('HomeTab', { screen });
    await customer.waitFor(text);
  }
  await rateLastOrder(customer);
  await openScreens(customer, shopScreens(orders));
  await openImagePopup(customer);
  await openSheet(customer);
  await selectLocality(customer);
}

/**
 * If a product is no longer sold, the quantity buttons of its cart item ignore taps, and
 * don't pass them on to the card around them.
 */
async function tapQuantityOfRemovedProduct(customer: Customer): Promise<void> {
  const { network } = customer.device;
  const fetchFromServer = network.fetch.bind(network);
  network.fetch = async (url, init) => (url.includes('prods=1608') ? new Response('{"data":[]}') : fetchFromServer(url, init));
  customer.device.start();
  await customer.open('Product', { urlKey: 'chicken-sausages', hasUrlKey: 1 });
  await customer.tap('incrementButton');
  await customer.tap('goToCart');
  await customer.tapQuickly('increment');
  await setTimeout(SHEET_OPENING_MS);
  await customer.waitFor('proceedToCheckoutButton');
}

/** If memory is low, the system may end the process of a web view. The web view then stays blank unless the app reacts. */
async function endWebViewProcesses(customer: Customer): Promise<void> {
  customer.device.start();
  async function endProcess(screen: string, params: object): Promise<number> {
    await customer.open(screen, params);
    const view = await customer.waitFor('RNCWebView');
    for (const event of ['topRenderProcessGone', 'topContentProcessDidTerminate']) await customer.device.views.sendTouch(view, event, {});
    return view.tag;
  }
  const endedTag = await endProcess('DeliveryLocationMapScreen', { lat: '12.9784', lng: '77.6408' });
  if ((await customer.waitFor('RNCWebView')).tag === endedTag) throw new Error('The map stays blank');
  customer.goHome();
  // The app doesn't reload a lost payment page, as that could charge the customer twice. The retry screen opens instead.
  await endProcess('CcAvenueScreen', { initialUrl: 'https://bank.example/', sid: 'x' });
  await customer.waitFor('retryPaymentButton');
}

async function openClassicOnboarding(customer: Customer): Promise<void> {
  await customer.device.network.callMockServer('/shop/flags', { geo_location_onboarding: '0' });
  customer.device.start();
  await openScreens(customer, CLASSIC_ONBOARDING);
}

/** Runs all tests for one operating system, with the JavaScript code of its app. */
export function runOn(system: System): void {
  const file = findPhoneApp(system);
  const code = readFileSync(file, 'utf8');
  const app = new vm.Script(code, { filename: file });
  let shop: Awaited<ReturnType<typeof startShop>>;
  before(async () => {
    shop = await startShop();
  });
  after(() => shop.stop());

  const journey = (name: string, { country, mobile, isDeveloper }: StartState, run: (customer: Customer) => Promise<void>) =>
    test(`${system}: ${name}`, async () => {
      const { origin } = shop;
      const device = new SimulatedDevice(app, system, {
        origin,
        manifest: readManifest(origin, isDeveloper),
        stored: country ? storageOfReturningCustomer({ country }) : {},
      });
      try {
        if (mobile) await device.network.callMockServer('/shop/sign-in', { mobile });
        await run(new Customer(device));
        if (device.problems.length > 0) throw new Error(device.problems.join('\n'));
      } finally {
        device.stop();
      }
    });

  const openAfterLaunch = (screens: Parameters<typeof openScreens>[1]) => (customer: Customer) => {
    customer.device.start();
    return openScreens(customer, screens);
  };

  journey('a new customer can buy, from the first launch to a paid order', {}, buyAsNewCustomer);
  journey('an order can be paid through Razorpay', IN_INDIA, (customer) => payThrough(customer, 'razorpay'));
  journey('an order can be paid through N-Genius', IN_UAE, (customer) =>
    payThrough(customer, 'ngenius', ['newCardPayment', 'proceedButton']),
  );
  journey('the tabs and the screens for shopping, orders and the account can be opened', IN_INDIA, openShopScreens);
  journey(
    'the cart stays open after a tap on a quantity button of a product that is no longer sold',
    IN_INDIA,
    tapQuantityOfRemovedProduct,
  );
  journey('every module of the bundle loads', IN_INDIA, async (customer) => {
    customer.device.start();
    await customer.waitFor('Best sellers');
    customer.device.loadModules([...code.matchAll(MODULE_END)].map(([, id]) => Number(id)));
  });
  journey('a double tap on "Add" leaves the product in the cart', IN_INDIA, doubleTapAdd);
  journey('a double tap on the logout button does not confirm the logout', IN_INDIA, doubleTapLogout);
  journey('a popup is hidden while another screen is open', IN_INDIA, leaveOpenPopup);
  journey('the app recovers from web views whose process the system has ended', IN_INDIA, endWebViewProcesses);
  journey('the screens of the onboarding without a map can be opened', {}, openClassicOnboarding);
  journey('the screens for a location outside the delivery area can be opened', {}, async (customer) => {
    await selectUnserviceableLocation(customer);
    await openScreens(customer, OUTSIDE_DELIVERY_AREA);
  });
  journey('the city selection of the UAE opens', IN_UAE, openAfterLaunch(UAE));
  journey('the gallery of the design system opens for developers', { ...IN_INDIA, isDeveloper: true }, openAfterLaunch(DEVELOPMENT));
}
