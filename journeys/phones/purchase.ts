import { ASHA } from '../customers';
import { SEA_BREAM } from '../steps';

import type { Customer } from './customer';

const ADDRESS = { firstName: 'Asha Menon', flatNo: '12', street1: 'Rose Villa', street2: 'Garden Road' };

async function searchLocation(customer: Customer, name: string): Promise<void> {
  await customer.tap('skip');
  await customer.type('search-address', name);
  await customer.tap('selectAddress');
}

async function signIn(customer: Customer): Promise<void> {
  await customer.type('phoneNumber', ASHA);
  await customer.tap('login');
  await customer.waitFor('otpInput0');
  const { code } = (await customer.device.network.callMockServer('/shop/log')) as { code: { text: string } };
  await customer.type('otpInput0', code.text);
  await customer.tap('login');
}

async function checkOut(customer: Customer): Promise<void> {
  await customer.open('Product', { urlKey: SEA_BREAM, hasUrlKey: 1 });
  // The store credit of the customer in the UAE would cover half a kilogram, and there would be nothing to pay.
  for (const quantity of ['0.5', '1', '1.5']) {
    await customer.tap('incrementButton');
    await customer.waitFor(quantity);
  }
  await customer.tap('goToCart');
  await customer.tap('proceedToCheckoutButton');
}

/** Pays for the order at the second attempt. The first payment is refused. */
async function payAtSecondAttempt(customer: Customer, paymentButtons: string[] = []): Promise<void> {
  await customer.tap('proceedToReviewButton');
  customer.device.paymentOutcome = 'refused';
  for (const button of ['placeOrderButton', ...paymentButtons]) await customer.tap(button);
  await customer.waitFor('Sorry, we did not receive your payment');
  customer.device.paymentOutcome = 'paid';
  for (const button of ['retryPaymentButton', ...paymentButtons]) await customer.tap(button);
  await customer.waitFor('Thank you for your purchase!');
}

/** Goes from the first launch to a paid order. */
export async function buyAsNewCustomer(customer: Customer): Promise<void> {
  customer.device.start();
  await searchLocation(customer, 'Indiranagar');
  await customer.tap('confirmLocation');
  await customer.waitFor('Best sellers');
  await checkOut(customer);
  await signIn(customer);
  for (const [field, text] of Object.entries(ADDRESS)) await customer.type(field, text);
  await customer.tap('saveAddressButton');
  await payAtSecondAttempt(customer);
}

/**
 * Lets a signed-in customer buy and pay through the given gateway, at the second attempt. `paymentButtons` are additional buttons
 * that the customer has to tap in each attempt before the gateway's own screens open.
 */
export async function payThrough(customer: Customer, gateway: string, paymentButtons?: string[]): Promise<void> {
  await customer.device.network.callMockServer('/shop/gateway', { gateway });
  customer.device.start();
  await checkOut(customer);
  await payAtSecondAttempt(customer, paymentButtons);
}

export async function selectUnserviceableLocation(customer: Customer): Promise<void> {
  customer.device.start();
  await searchLocation(customer, 'Devanahalli');
  await customer.tap('confirmNonServiceable');
}
