import { readFileSync } from 'node:fs';
import { after, before, test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import vm from 'node:vm';

import { getConfig } from 'expo/config';

import { findPhoneApp } from '../../scripts/lib/phone-apps.mjs';
import { ROOT, startShop } from '../../scripts/lib/project.mjs';
import { storedTexts } from '../returning';

import type { System } from './native/package-methods';
import { Phone } from './native/phone';
import { CLASSIC_ONBOARDING, DEVELOPMENT, GULF, TABS, UNSERVED, shopPages } from './pages';
import { buyAsNewcomer, goWhereNobodyDelivers, payThrough } from './purchase';
import { Shopper } from './shopper';

interface Owner {
  /** Lives here, and has shopped before. */
  country?: 'IN' | 'AE';
  /** The mobile number of who is signed in. */
  customer?: string;
  isDeveloper?: boolean;
}
const INDIAN: Owner = { country: 'IN', customer: '9876543210' };
const EMIRATI: Owner = { country: 'AE', customer: '501234567' };

/** Longer than a sheet takes to open. */
const SHEET_MS = 200;
/** Longer than the taps of somebody in a hurry. */
const PAUSE_MS = 1000;

/** The bundler writes a module's number behind its code. */
const MODULE_END = /^\},(\d+),\[/gm;

/** The settings of the build, which the native side hands to the app. */
function readManifest(origin: string, isDeveloper = false): object {
  for (const address of ['API', 'WEBSITE', 'STATIC']) process.env[`KELVARO_${address}_URL`] = `${origin}/`;
  const { exp } = getConfig(ROOT, { isPublicConfig: true, skipSDKVersionRequirement: true });
  return { ...exp, extra: { ...exp.extra, env: { ...exp.extra?.env, IS_DEV_ENV: isDeveloper } } };
}

/** Orders an hour ago and just now, and gives both as their pages are told of them. */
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

/** As wide as the window, and often higher. */
async function openPicture(shopper: Shopper): Promise<void> {
  await shopper.open('Why');
  await shopper.press('why-Safety Certified.');
  await shopper.press('imagePopup');
  shopper.goHome();
}

/** Over the foot of its page, which casts a shadow. */
async function openSheet(shopper: Shopper): Promise<void> {
  await shopper.open('Product', { urlKey: 'combo-seafood-platter', hasUrlKey: 1 });
  await shopper.press('comboItem-1341');
  await shopper.see('Bottom sheet backdrop');
}

async function rateLastOrder(shopper: Shopper): Promise<void> {
  await shopper.press('star-3');
  await shopper.see('ratingComment');
  await shopper.press('submitRating');
}

/** A field that opens a list doesn't do so when the form is scrolled. The keyboard of another one goes when it does. */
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

/** The minus comes where the button was. */
async function addInAHurry(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.tapInARow('addToCart', 'decrement', 'decrement', 'decrement');
  await setTimeout(PAUSE_MS);
  await shopper.see('decrement');
  await shopper.tapInARow('decrement');
  await shopper.miss('decrement');
  await setTimeout(PAUSE_MS);
  // So does the plus, for whoever goes on tapping.
  await shopper.tapInARow('addToCart', 'increment', 'increment');
  await shopper.see('2');
}

/** The question comes where the button was. */
async function askInAHurry(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.open('HomeTab', { screen: 'Account' });
  await shopper.see('Hi, Asha Menon');
  await shopper.tapInARow('userLogin', 'okButton');
  await setTimeout(PAUSE_MS);
  await shopper.tapInARow('okButton');
  await shopper.miss('okButton');
}

/** Of a tab that stands still while another one is open, too. */
async function leavePopup(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await shopper.open('HomeTab', { screen: 'Account' });
  await shopper.see('Hi, Asha Menon');
  await shopper.press('userLogin');
  // The first page is quicker than the popup.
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

/** The stepper of a line whose product is sold no more takes no press, and leaves none to the card around it. */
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

/** A phone short of memory ends them while another app is in front. The view that is left stays empty. */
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
  // The shop knows whether the money was taken.
  await lose('CcAvenueScreen', { initialUrl: 'https://bank.example/', sid: 'x' });
  await shopper.see('retryPaymentButton');
}

async function openClassicOnboarding(shopper: Shopper): Promise<void> {
  await shopper.phone.network.askShop('/shop/flags', { geo_location_onboarding: '0' });
  shopper.phone.start();
  await openAll(shopper, CLASSIC_ONBOARDING);
}

/** Runs what phones of this system run, from the bundle that they get. */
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
        stored: country ? storedTexts({ country }) : {},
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

  onPhone('from the first launch to a paid order', {}, buyAsNewcomer);
  onPhone('an order paid through Razorpay', INDIAN, (shopper) => payThrough(shopper, 'razorpay'));
  onPhone('an order paid through N-Genius', EMIRATI, (shopper) => payThrough(shopper, 'ngenius', ['newCardPayment', 'proceedButton']));
  onPhone('the pages of the shop', INDIAN, openShop);
  onPhone('the cart with a product that is sold no more', INDIAN, tapLineOfFormerProduct);
  onPhone('every module, also those that few shoppers need', INDIAN, async (shopper) => {
    shopper.phone.start();
    await shopper.see('Best sellers');
    shopper.phone.load([...code.matchAll(MODULE_END)].map(([, id]) => Number(id)));
  });
  onPhone('a double tap that adds a product leaves it in the cart', INDIAN, addInAHurry);
  onPhone('a double tap answers no question', INDIAN, askInAHurry);
  onPhone('a popup goes with its page', INDIAN, leavePopup);
  onPhone('pages of the web that the phone has ended', INDIAN, losePagesOfWeb);
  onPhone('the onboarding without a map', {}, openClassicOnboarding);
  onPhone('a place that no store delivers to', {}, async (shopper) => {
    await goWhereNobodyDelivers(shopper);
    await openAll(shopper, UNSERVED);
  });
  onPhone('what only the Gulf has', EMIRATI, openAtOnce(GULF));
  onPhone('what only developers see', { ...INDIAN, isDeveloper: true }, openAtOnce(DEVELOPMENT));
}
