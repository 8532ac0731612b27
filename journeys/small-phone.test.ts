import assert from 'node:assert/strict';

import { SALMA } from './customers';
import { tap, visible, waitUntil } from './elements';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { SEA_BREAM, signInWithOtp, waitForThankYouScreen } from './steps';

const SMALL_PHONE = { width: 360, height: 740 };
/** Too narrow for the total and the payment method of an order in one row. */
const NARROW_PHONE = { width: 320, height: 740 };
const LINE_HEIGHT = 18;
/** Size of the app in split-screen mode. */
const SPLIT_SCREEN = { width: 360, height: 400 };

journey(
  'the total and the payment method of an order in Oman fit on a small screen',
  async ({ page, open, signIn }) => {
    await setUpReturningCustomer(page, { country: 'OM' });
    await signIn(SALMA);
    await open('/mobile/app/product/beef-t-bone-steak');
    for (let added = 1; added <= 4; added += 1) {
      await page.getByTestId('incrementButton').click();
      await page
        .getByTestId('goToCart')
        .getByText(`OMR${(added * 4.6).toFixed(1)}`)
        .waitFor();
    }
    await page.getByTestId('goToCart').click();
    await tap(page, 'proceedToCheckoutButton');
    await page.getByTestId('proceedToReviewButton').click();
    await page.getByTestId('paymentMethod-Cash on Delivery').click();
    await page.getByTestId('placeOrderButton').getByText('Place Order').click();
    await waitForThankYouScreen(page);

    await page.setViewportSize(NARROW_PHONE);
    await open('/mobile/app/orders');
    const total = await page.getByText('TOTAL AMOUNT: OMR18.70').boundingBox();
    const payment = await page.getByText('PAYMENT: Cash on Delivery').boundingBox();
    assert.ok(total && payment);
    // Without `flexWrap`, a browser would break these texts into two lines, and a device would let them run off the screen.
    assert.ok(Math.max(total.height, payment.height) < 2 * LINE_HEIGHT, 'the total or the payment is wrapped');
    assert.ok(payment.x + payment.width <= NARROW_PHONE.width, 'the payment runs off the screen');
    await page.getByText('Beef T-Bone Steak').click();
    await page.getByText('Qurum, Muscat, Land Mark').waitFor();
  },
  { viewport: SMALL_PHONE },
);

journey(
  'a small screen does not break words in the tabs of a product',
  async ({ page, open }) => {
    await setUpReturningCustomer(page, { country: 'AE' });
    await open('/mobile/app/product/seer-fish');
    await page.getByTestId('tab-Customize').waitFor();
    // A device breaks a word that doesn't fit, a browser lets it overflow. This style makes the browser behave like a device.
    await page.addStyleTag({ content: '[dir=auto] { overflow-wrap: anywhere !important }' });
    for (const [name, lines] of [
      ['Customize', 1],
      ['Cooking Instructions', 2],
    ] as const) {
      const box = await page.getByTestId(`tab-${name}`).getByText(name).boundingBox();
      assert.equal(Math.round((box?.height ?? 0) / 14), lines, `"${name}" is broken into the wrong number of lines`);
    }
  },
  { viewport: SMALL_PHONE },
);

journey(
  'the member price sheet and the terms popup fit on the screen in split-screen mode',
  async ({ page, open, readOtp }) => {
    await setUpReturningCustomer(page);
    await open('/mobile/app/product/seer-fish');
    await visible(page, 'subscriptionPrice').waitFor();
    await page.setViewportSize(SPLIT_SCREEN);
    await tap(page, 'subscriptionPrice');
    await tap(page, 'bottomSheetCloseButton');
    await page.getByTestId('bottomSheetCloseButton').waitFor({ state: 'hidden' });

    await page.setViewportSize(SMALL_PHONE);
    await open('/mobile/app/login');
    await signInWithOtp({ page, readOtp }, '9000000001');
    await page.getByTestId('name').waitFor();
    await page.setViewportSize(SPLIT_SCREEN);
    await tap(page, 'termsAndCondition');
    await page.getByText('Returns.').waitFor();
    const button = await visible(page, 'closeButton').boundingBox();
    assert.ok(button && button.y + button.height < SPLIT_SCREEN.height, 'the button of the terms is cut off');
  },
  { viewport: SMALL_PHONE },
);

journey(
  'the last recent search can be scrolled above the keyboard',
  async ({ page, open }) => {
    await setUpReturningCustomer(page);
    const searches = ['tiger prawns', 'chicken curry cut', 'seer fish steaks', 'mutton boneless', 'rohu bengali cut'];
    await page.addInitScript((texts) => localStorage.setItem('recent_search', JSON.stringify(texts)), searches);
    await open('/mobile/app/search');
    const last = page.getByText('rohu bengali cut');
    await last.waitFor();
    await page.mouse.move(100, 200);
    await page.mouse.wheel(0, 1000);
    await waitUntil(page, async () => ((await last.boundingBox())?.y ?? 1000) < 300, 'the search is still behind the keyboard');
  },
  // The part of a small screen above an open keyboard.
  { viewport: { width: 320, height: 300 } },
);

journey(
  'the product image fits into a window that has become narrower',
  async ({ page, open }) => {
    await setUpReturningCustomer(page);
    await open(`/mobile/app/product/${SEA_BREAM}`);
    await visible(page, 'incrementButton').waitFor();
    await page.setViewportSize({ width: SMALL_PHONE.width / 2, height: SMALL_PHONE.height });
    await page.waitForFunction((width) => {
      const images = [...document.querySelectorAll('img[src*="/products/"]')].map((image) => image.getBoundingClientRect());
      return images.some(({ top, left, right }) => top === 0 && left === 0 && right === width);
    }, SMALL_PHONE.width / 2);
  },
  { viewport: SMALL_PHONE },
);
