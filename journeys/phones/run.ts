import { readFileSync } from 'node:fs';
import { after, before, test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import vm from 'node:vm';

import { getConfig } from 'expo/config';

import { findPhoneApp } from '../../scripts/lib/phone-apps.mjs';
import { ROOT, startShop } from '../../scripts/lib/project.mjs';
import { storageOfReturningCustomer } from '../returning-customer';

import type { System } from './native/package-methods';
import { Phone } from './native/phone';
import { CLASSIC_ONBOARDING, DEVELOPMENT, GULF, TABS, UNSERVED, shopPages } from './pages';
import { buyAsNewcomer, goWhereNobodyDelivers, payThrough } from './purchase';
import { Shopper } from './shopper';

interface Owner {
  /** The country where the app has been used before. Absent for a first launch. */
  country?: 'IN' | 'AE';
  /** The mobile number of the signed-in customer. Absent for a guest. */
  customer?: string;
  isDeveloper?: boolean;
}
const INDIAN: Owner = { country: 'IN', customer: '9876543210' };
const EMIRATI: Owner = { country: 'AE', customer: '501234567' };

/** Milliseconds after which a bottom sheet has certainly opened. */
const SHEET_MS = 200;
/** Delay after which the next tap no longer counts as part of a double tap. */
const PAUSE_MS = 1000;

/** Metro writes the ID of a module after its code. */
const MODULE_END = /^\},(\d+),\[/gm;

/** Returns the app config that the native side passes to the app. */
function readManifest(origin: string, isDeveloper = false): object {
  for (const address of ['API', 'WEBSITE', 'STATIC']) process.env[`KELVARO_${address}_URL`] = `${origin}/`;
  const { exp } = getConfig(ROOT, { isPublicConfig: true, skipSDKVersionRequirement: true });
  return { ...exp, extra: { ...exp.extra, env: { ...exp.extra?.env, IS_DEV_ENV: isDeveloper } } };
}

/** Places one order an hour ago and one five minutes ago, and returns the route params of both. */
async function orderTwice({ network }: Phone) {
  for (const minutesAgo of [60, 5]) await network.askShop('/shop/orders', { minutesAgo });
  const { orders } = (await network.askShop('/shop/ledger')) as { orders: { placedAt: string; parts: [{ id: string }] }[] };
  const [delivered, coming] = orders
    .map(({ placedAt, parts }) => ({ orderId: parts[0].id, createdTimeStamp: placedAt }))
    .sort((one, other) => one.createdTimeStamp.localeCompare(other.createdTimeStamp));
  if (!delivered || !coming) throw new Error('The shop took no orders');
  return { delivered, coming };
}

async function openAll(shopper: Shopper, pages: Record<string, { params?: object; sees: string | RegExp }>): Promise<void> {
  for (const [name, { params, sees }] of Object.entries(pages)) {
    await shopper.open(name, params);
    await shopper.see(sees);
    shopper.goHome();
  }
}

/** Opens an image popup. The image is as wide as the screen and often higher, so it has to scroll. */
async function openPicture(shopper: Shopper): Promise<void> {
  await shopper.open('Why');
  await shopper.press('why-Safety Certified.');
  await shopper.press('imagePopup');
  shopper.goHome();
}

/** Opens a bottom sheet over a screen whose footer casts a shadow. */
async function openSheet(shopper: Shopper): Promise<void> {
  await shopper.open('Product', { urlKey: 'seafood-combo', hasUrlKey: 1 });
  await shopper.press('comboItem-1341');
  await shopper.see('Bottom sheet backdrop');
}

async function rateLastOrder(shopper: Shopper): Promise<void> {
  await shopper.press('star-3');
  await shopper.see('ratingComment');
  await shopper.press('submitRating');
}

/**
 * The field `street4` opens a list of localities. Scrolling the form with a finger on this field must not open the list. A tap
 * must open the list, and close the keyboard of the field that had the focus.
 */
async function chooseLocality(shopper: Shopper): Promise<void> {
  await shopper.open('AddressForm');
  await shopper.press('street3');
  await shopper.scrollFrom('street4');
  await setTimeout(SHEET_MS);
  if (shopper.texts().includes('Defence Colony')) throw new Error('The form can only be scrolled from beside its fields');
  await shopper.press('street4');
  await shopper.see('Defence Colony');
  if (shopper.phone.screen.typedIn) throw new Error('The keyboard lies over the list');
}

/** The minus button appears where the "Add" button was. A double tap must not remove the product again. */
async function addInAHurry(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.tapInARow('addToCart', 'decrement', 'decrement', 'decrement');
  await setTimeout(PAUSE_MS);
  await shopper.see('decrement');
  await shopper.tapInARow('decrement');
  await shopper.miss('decrement');
  await setTimeout(PAUSE_MS);
  // The plus button also appears where "Add" was, but a third quick tap counts, because the customer wants more.
  await shopper.tapInARow('addToCart', 'increment', 'increment');
  await shopper.see('2');
}

/** The button that confirms the logout appears where the logout button was. A double tap must not confirm the logout. */
async function askInAHurry(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.open('HomeTab', { screen: 'Account' });
  await shopper.see('Hi, Asha Menon');
  await shopper.tapInARow('userLogin', 'okButton');
  await setTimeout(PAUSE_MS);
  await shopper.tapInARow('okButton');
  await shopper.miss('okButton');
}

/** A popup must be hidden while another screen is open, even if the tab that opened the popup stays mounted. */
async function leavePopup(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.open('HomeTab', { screen: 'Account' });
  await shopper.see('Hi, Asha Menon');
  await shopper.press('userLogin');
  // The first screen opens before the popup has finished opening.
  for (const [name, params] of [['Terms'], ['HomeTab', { screen: 'Cart' }], ['Terms']] as const) {
    await shopper.open(name, params);
    await shopper.miss('okButton');
    shopper.goHome();
    await shopper.open('HomeTab', { screen: 'Account' });
    await shopper.see('okButton');
  }
}

async function openShop(shopper: Shopper): Promise<void> {
  const orders = await orderTwice(shopper.phone);
  shopper.phone.start();
  for (const [screen, sees] of Object.entries(TABS)) {
    await shopper.open('HomeTab', { screen });
    await shopper.see(sees);
  }
  await rateLastOrder(shopper);
  await openAll(shopper, shopPages(orders));
  await openPicture(shopper);
  await openSheet(shopper);
  await chooseLocality(shopper);
}

/**
 * If a product is no longer sold, the quantity buttons of its cart item ignore taps, and
 * don't pass them on to the card around them.
 */
async function tapLineOfFormerProduct(shopper: Shopper): Promise<void> {
  const { network } = shopper.phone;
  const ask = network.ask.bind(network);
  network.ask = async (url, question) => (url.includes('prods=1608') ? new Response('{"data":[]}') : ask(url, question));
  shopper.phone.start();
  await shopper.open('Product', { urlKey: 'chicken-sausages', hasUrlKey: 1 });
  await shopper.press('incrementButton');
  await shopper.press('goToCart');
  await shopper.tapInARow('increment');
  await setTimeout(SHEET_MS);
  await shopper.see('proceedToCheckoutButton');
}

/** If memory is low, the system ends the process of a web view while another app is in front. The web view then stays blank. */
async function losePagesOfWeb(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  async function lose(page: string, params: object): Promise<number> {
    await shopper.open(page, params);
    const view = await shopper.see('RNCWebView');
    for (const event of ['topRenderProcessGone', 'topContentProcessDidTerminate']) await shopper.phone.screen.touch(view, event, {});
    return view.tag;
  }
  const lost = await lose('DeliveryLocationMapScreen', { lat: '12.9784', lng: '77.6408' });
  if ((await shopper.see('RNCWebView')).tag === lost) throw new Error('The map stays empty');
  shopper.goHome();
  // The app doesn't reload a lost payment page, as that could charge the customer twice. The retry screen opens instead.
  await lose('CcAvenueScreen', { initialUrl: 'https://bank.example/', sid: 'x' });
  await shopper.see('retryPaymentButton');
}

async function openClassicOnboarding(shopper: Shopper): Promise<void> {
  await shopper.phone.network.askShop('/shop/flags', { geo_location_onboarding: '0' });
  shopper.phone.start();
  await openAll(shopper, CLASSIC_ONBOARDING);
}

/** Runs all journeys for one operating system, with the bundle that its devices get. */
export function runOn(system: System): void {
  const file = findPhoneApp(system);
  const code = readFileSync(file, 'utf8');
  const app = new vm.Script(code, { filename: file });
  let shop: Awaited<ReturnType<typeof startShop>>;
  before(async () => {
    shop = await startShop();
  });
  after(() => shop.stop());

  const onPhone = (name: string, { country, customer, isDeveloper }: Owner, walk: (shopper: Shopper) => Promise<void>) =>
    test(`${system}: ${name}`, async () => {
      const { origin } = shop;
      const phone = new Phone(app, system, {
        origin,
        manifest: readManifest(origin, isDeveloper),
        stored: country ? storageOfReturningCustomer({ country }) : {},
      });
      try {
        if (customer) await phone.network.askShop('/shop/sign-in', { mobile: customer });
        await walk(new Shopper(phone));
        if (phone.problems.length > 0) throw new Error(phone.problems.join('\n'));
      } finally {
        phone.stop();
      }
    });

  const openAtOnce = (pages: Parameters<typeof openAll>[1]) => (shopper: Shopper) => {
    shopper.phone.start();
    return openAll(shopper, pages);
  };

  onPhone('a new customer can buy, from the first launch to a paid order', {}, buyAsNewcomer);
  onPhone('an order can be paid through Razorpay', INDIAN, (shopper) => payThrough(shopper, 'razorpay'));
  onPhone('an order can be paid through N-Genius', EMIRATI, (shopper) =>
    payThrough(shopper, 'ngenius', ['newCardPayment', 'proceedButton']),
  );
  onPhone('every screen of the shop opens', INDIAN, openShop);
  onPhone('the cart works with a product that is no longer sold', INDIAN, tapLineOfFormerProduct);
  onPhone('every module of the bundle loads', INDIAN, async (shopper) => {
    shopper.phone.start();
    await shopper.see('Best sellers');
    shopper.phone.load([...code.matchAll(MODULE_END)].map(([, id]) => Number(id)));
  });
  onPhone('a double tap on "Add" leaves the product in the cart', INDIAN, addInAHurry);
  onPhone('a double tap does not confirm a dialog', INDIAN, askInAHurry);
  onPhone('a popup is hidden while another screen is open', INDIAN, leavePopup);
  onPhone('the app recovers from web views that the system has ended', INDIAN, losePagesOfWeb);
  onPhone('the screens of the onboarding without a map open', {}, openClassicOnboarding);
  onPhone('the screens for a location outside the delivery area open', {}, async (shopper) => {
    await goWhereNobodyDelivers(shopper);
    await openAll(shopper, UNSERVED);
  });
  onPhone('the city selection of the UAE opens', EMIRATI, openAtOnce(GULF));
  onPhone('the gallery for developers opens', { ...INDIAN, isDeveloper: true }, openAtOnce(DEVELOPMENT));
}
