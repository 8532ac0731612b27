import type { Phone } from './phone';
import { Shopper } from './shopper';

const MOBILE = '9876543210';
const FISH = { urlKey: 'sea-bream-whole-cleaned', hasUrlKey: 1 };
const ADDRESS = { firstName: 'Asha Menon', flatNo: '12', street1: 'Rose Villa', street2: 'Garden Road' };

async function findPlace(shopper: Shopper): Promise<void> {
  await shopper.press('skip');
  await shopper.type('search-address', 'Indiranagar');
  await shopper.press('selectAddress');
  await shopper.press('confirmLocation');
  await shopper.see('Best sellers');
}

async function signIn(shopper: Shopper, phone: Phone): Promise<void> {
  await shopper.type('phoneNumber', MOBILE);
  await shopper.press('login');
  await shopper.see('otpInput0');
  const { code } = (await phone.network.askShop('/shop/log')) as { code: { text: string } };
  await shopper.type('otpInput0', code.text);
  await shopper.press('login');
}

/** From the first launch to a paid order. The bank says no at first. */
export async function buy(phone: Phone): Promise<void> {
  const shopper = new Shopper(phone);
  await findPlace(shopper);
  shopper.open('Product', FISH);
  await shopper.press('incrementButton');
  await shopper.press('goToCart');
  await shopper.press('proceedToCheckoutButton');
  await signIn(shopper, phone);
  for (const [field, text] of Object.entries(ADDRESS)) await shopper.type(field, text);
  await shopper.press('saveAddressButton');
  await shopper.press('proceedToReviewButton');

  phone.payment = 'refused';
  await shopper.press('placeOrderButton');
  await shopper.see('Sorry, we did not receive your payment');
  phone.payment = 'paid';
  await shopper.press('retryPaymentButton');
  await shopper.see('Thank you for your purchase!');
}
