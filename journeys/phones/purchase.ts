import type { Shopper } from './shopper';

const MOBILE = '9876543210';
const FISH = { urlKey: 'sea-bream-whole-cleaned', hasUrlKey: 1 };
const ADDRESS = { firstName: 'Asha Menon', flatNo: '12', street1: 'Rose Villa', street2: 'Garden Road' };

async function findPlace(shopper: Shopper, name: string): Promise<void> {
  await shopper.press('skip');
  await shopper.type('search-address', name);
  await shopper.press('selectAddress');
}

async function signIn(shopper: Shopper): Promise<void> {
  await shopper.type('phoneNumber', MOBILE);
  await shopper.press('login');
  await shopper.see('otpInput0');
  const { code } = (await shopper.phone.network.askShop('/shop/log')) as { code: { text: string } };
  await shopper.type('otpInput0', code.text);
  await shopper.press('login');
}

async function toCheckout(shopper: Shopper): Promise<void> {
  await shopper.open('Product', FISH);
  // The store credit of the customer in the UAE would cover a smaller quantity, and there would be nothing to pay.
  for (const quantity of ['0.5', '1', '1.5']) {
    await shopper.press('incrementButton');
    await shopper.see(quantity);
  }
  await shopper.press('goToCart');
  await shopper.press('proceedToCheckoutButton');
}

/** Pays for the order at the second attempt. The first payment is refused. */
async function payAtSecondTry(shopper: Shopper, choices: string[] = []): Promise<void> {
  await shopper.press('proceedToReviewButton');
  shopper.phone.payment = 'refused';
  for (const each of ['placeOrderButton', ...choices]) await shopper.press(each);
  await shopper.see('Sorry, we did not receive your payment');
  shopper.phone.payment = 'paid';
  for (const each of ['retryPaymentButton', ...choices]) await shopper.press(each);
  await shopper.see('Thank you for your purchase!');
}

/** Goes from the first launch to a paid order. */
export async function buyAsNewcomer(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await findPlace(shopper, 'Indiranagar');
  await shopper.press('confirmLocation');
  await shopper.see('Best sellers');
  await toCheckout(shopper);
  await signIn(shopper);
  for (const [field, text] of Object.entries(ADDRESS)) await shopper.type(field, text);
  await shopper.press('saveAddressButton');
  await payAtSecondTry(shopper);
}

/**
 * Lets a signed-in customer buy and pay through the given gateway. `choices` are the buttons to
 * tap before the gateway's own screens open.
 */
export async function payThrough(shopper: Shopper, gateway: string, choices?: string[]): Promise<void> {
  await shopper.phone.network.askShop('/shop/gateway', { gateway });
  shopper.phone.start();
  await toCheckout(shopper);
  await payAtSecondTry(shopper, choices);
}

export async function goWhereNobodyDelivers(shopper: Shopper): Promise<void> {
  shopper.phone.start();
  await findPlace(shopper, 'Devanahalli');
  await shopper.press('confirmNonServiceable');
}
