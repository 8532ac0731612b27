/*
 * Serves the payment steps for juspay, razorpay and ngenius. For each gateway, a GET route returns
 * the data that its SDK starts with, and a success or return route later confirms the payment. The
 * routes find the payment through the `sid` in the URL, and the confirmations share
 * `confirmPayment()`, which accepts a payment in the state "charged". One more route records the
 * payment events that the app reports.
 */
import { randomInt } from 'node:crypto';

import { customerOf } from '../customer-record';
import { CURRENCY } from '../money';
import { ErrorResponse, formOf, queryOf } from '../requests';
import { originOf, recordEvent, sessionOf, type ShopApp, type ShopContext } from '../session';
import { findPayment } from './open';
import { acceptPayment } from './settle';

/** Returns the payment whose `sid` is in the URL, with its purchase and its customer. */
export function paymentOf(c: ShopContext) {
  const found = findPayment(sessionOf(c), c.req.param('sid') ?? '');
  if (!found) throw new ErrorResponse('Payment not found');
  return found;
}

/** Confirms a payment that the gateway has charged. A repeated request gets the same response. */
function confirmPayment(c: ShopContext) {
  const { customer, purchase, payment } = paymentOf(c);
  // Only the state "charged" leads to `acceptPayment()`. A repeated request finds a later state,
  // skips this step and goes straight to the check below.
  if (payment.state === 'charged') acceptPayment(customer, purchase, payment);
  // Both conditions are read after `acceptPayment()` has run, so they test its result. A payment
  // that was never charged fails here, and so does a purchase that is no longer "placed".
  if (purchase.state !== 'placed' || !['paid', 'returned'].includes(payment.state))
    throw new ErrorResponse('Sorry, we did not receive your payment');
  return c.json({ status: 'success', order_id: purchase.number });
}

function ngeniusData(c: ShopContext) {
  const { customer, purchase, payment } = paymentOf(c);
  const origin = originOf(c);
  return {
    orderId: purchase.number,
    paymentUrl: `${origin}/ngenius/pay/sid/${payment.sid}/`,
    redirectUrl: `${origin}/ngenius/return/sid/${payment.sid}/`,
    amount: payment.amount.toFixed(2),
    ngenius_order_object: {
      reference: payment.sid,
      _links: {
        payment: { href: `${origin}/payments/ngenius?code=${payment.sid}` },
        'payment-authorization': { href: `${origin}/payments/ngenius` },
      },
    },
    savedCards: customer.savedCards.map(({ card_id: id, scheme, card_no: number }) => ({
      id,
      scheme: scheme.toLowerCase(),
      maskedPan: number.replaceAll(' ', ''),
    })),
    isSavedCardFeatureEnabled: true,
    isCvvRequired: true,
    saveCardbyDefault: false,
    isApplePayEnabled: false,
    language: 'en',
    shouldShowOrderAmountOnSDK: true,
  };
}

/** The data for each payment SDK. `reference` contains the payment ID (`sid`), with which the payment page finds the payment. */
const SDK_DATA: Record<string, (c: ShopContext) => unknown> = {
  juspay: (c) => {
    const { purchase, payment } = paymentOf(c);
    return { options: { payload: { orderId: purchase.number, reference: payment.sid } } };
  },
  razorpay: (c) => {
    // Razorpay expects the amount in the smallest currency unit, so it is multiplied by 100.
    // Rounding is needed because 19.99 * 100 gives 1998.9999999999998 in floating point, which
    // becomes 1999.
    const { customer, purchase, payment } = paymentOf(c);
    const { name, email, mobile: contact } = customer;
    return {
      options: {
        key: 'test',
        name: 'Kelvaro',
        description: `Order #${purchase.number}`,
        amount: Math.round(payment.amount * 100),
        currency: CURRENCY[purchase.country],
        prefill: { name, email, contact },
        reference: payment.sid,
      },
    };
  },
  ngenius: ngeniusData,
};

/** The card that is saved if the customer pays with a new card and wants to save it. */
const NEW_CARD = { scheme: 'VISA', card_no: '4222 **** **** 4242', expiry: '12/30' };

export function gatewayRoutes(app: ShopApp) {
  // Each key of `SDK_DATA` is also the first part of the URL, so a new entry there gets its route
  // here.
  for (const [gateway, sdkData] of Object.entries(SDK_DATA)) {
    app.get(`/${gateway}/redirect/:pay/sid/:sid/`, (c) => {
      queryOf(c, ['medium=android|ios']);
      return c.json(sdkData(c) as object);
    });
  }

  app.post('/juspay/redirect/success/sid/:sid/src/app', async (c) => {
    await formOf(c, []);
    return confirmPayment(c);
  });

  app.post('/razorpay/redirect/success/sid/:sid/src/app', async (c) => {
    const { razorpay_payment_id: id } = await formOf(c, ['razorpay_payment_id']);
    // The payment ID must be the `sid` with the prefix "pay_": for the `sid` "abc", only "pay_abc"
    // is accepted.
    if (id !== `pay_${c.req.param('sid')}`) throw new ErrorResponse('Payment not found');
    return confirmPayment(c);
  });

  app.post('/ngenius/pay/sid/:sid/', async (c) => {
    const { card_id: id, cvv } = await formOf(c, ['card_id', 'cvv']);
    const { customer, payment } = paymentOf(c);
    if (!customer.savedCards.some((card) => card.card_id === id)) throw new ErrorResponse('This card is no longer saved');
    if (!/^\d{3,4}$/.test(cvv)) throw new ErrorResponse('Incorrect CVV. Please try again');
    // Paying with a saved card doesn't change the payment here. The answer asks the app for the
    // 3-D Secure step, and the return route below confirms the payment afterwards.
    return c.json({ data: { reference: payment.sid, state: 'AWAIT_3DS', '3ds2': { messageVersion: '2.2.0' } } });
  });

  app.get('/ngenius/return/sid/:sid/', (c) => {
    const { should_save_card: shouldSave } = queryOf(c, [], ['should_save_card=1']);
    // Confirming comes first, because it throws if the payment did not succeed, and then no card
    // is saved.
    const response = confirmPayment(c);
    const { savedCards } = paymentOf(c).customer;
    // If the app received no response, it confirms the payment again. Don't save the card twice.
    const isSaved = savedCards.some((card) => card.card_no === NEW_CARD.card_no);
    // The upper limit of `randomInt()` is exclusive, so the IDs run from 100 to 9999.
    if (shouldSave && !isSaved) savedCards.push({ card_id: String(randomInt(100, 10_000)), ...NEW_CARD });
    return response;
  });

  app.post('/xmlconnect/events/juspayEvent', async (c) => {
    const { event_details: details } = await formOf(c, [
      'event_id',
      'platform=android|ios',
      'app_version',
      'user_id',
      'order_id',
      'event_details',
    ]);
    customerOf(c);
    recordEvent(sessionOf(c), 'payment', 'juspay', details);
    return c.json({ status: 'success' });
  });
}
