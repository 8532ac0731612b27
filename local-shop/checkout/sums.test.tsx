import { runInThisContext } from 'node:vm';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';

import { mockServer, type MockRequest } from '#test/mock-server';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { hideToast, toastAtom } from '@/design-system/toasts';
import { applyCouponMutation } from '@/features/checkout/apply-coupon';
import { useOrderReview, type PayableReview } from '@/features/checkout/order-review';
import { getTotal } from '@/features/checkout/price-rows';
import { refreshReview } from '@/features/checkout/review-check';
import { createShipmentGroup } from '@/features/checkout/shipment-groups';
import { sendOrder } from '@/features/payments/send-order';
import { orderExtras } from '@/screens/review/order-extras';
import { cartReadAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';
import { queryClient, runMutation } from '@/state/query-client';
import { shipmentReadAtom, shipmentWriteAtom } from '@/state/shipments';

import { add, customer, linesOf, toReview, type Phone } from '../test-phone';

// The local shop runs in memory, and needs globals that Node has and jsdom lacks.
Object.assign(globalThis, runInThisContext('({ Headers, Request, Response, structuredClone })'));
queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retryDelay: 0 } });

const WALKS = 40;
const STEPS = 8;
const [GOODS, PLAN, ADD_ON, COUPON] = ['1340', '9001', 'klvd-548', 'FRESH10'];
const AT_THE_DOOR = { code: 'cashondelivery', name: 'Cash on Delivery', surcharge: { value: '10' } };

type Random = () => number;
type Moves = Record<string, () => Promise<unknown>>;

/** Returns a seeded random function, so that a failed run can be repeated. */
const randomFrom =
  (seed: number): Random =>
  () =>
    (seed = (seed * 48_271) % 2_147_483_647) / 2_147_483_647;

const here = ({ miscItems: [addOn], kelcoin }: PayableReview): Moves => ({
  addOn: async () => addOn && orderExtras.toggleMiscItem(addOn),
  wallet: () => (kelcoin ? orderExtras.removeWallet() : orderExtras.applyWallet()),
  async coupon() {
    if (store.get(cartReadAtom)?.coupon) return orderExtras.removeCoupon(COUPON);
    await to(runMutation(applyCouponMutation, { couponCode: COUPON }));
    return refreshReview();
  },
});

function onAnotherPhone(phone: Phone, random: Random): Moves {
  const idOf = async (product: string) => linesOf(await phone.get('/xmlconnect/cart')).find((line) => line?.entity_id === product)?.item_id;
  return {
    async plan() {
      const id = await idOf(PLAN);
      return id ? phone.post('/xmlconnect/cart/delete', { item_id: id, product: PLAN }) : add(phone, PLAN);
    },
    async addOn() {
      const id = await idOf(ADD_ON);
      return phone.post(`/xmlconnect/cart/${id ? 'remove' : 'add'}MiscItem`, { product: ADD_ON, ...(id && { item_id: id }) });
    },
    goods: async () =>
      phone.post('/xmlconnect/cart/updateItemOptions', { qty: random() < 0.5 ? 1 : 2, product: GOODS, id: await idOf(GOODS) }),
    coupon: () => phone.get(`/xmlconnect/cart/coupon/${random() < 0.5 ? 'remove/1/' : ''}coupon_code/${COUPON}`),
    wallet: () =>
      random() < 0.5
        ? phone.post('/xmlconnect/checkout/removekelcoin')
        : phone.post('/xmlconnect/checkout/applyStoreCredit?v=2', { storecredit: null }),
  };
}

/** Connects the app to the local shop. While `isBadTime()` returns true, some requests don't reach it and some responses are lost. */
const serveFrom = (phone: Phone, random: Random, isBadTime: () => boolean) =>
  mockServer({
    async ''({ method, path, query, form }: MockRequest) {
      const luck = isBadTime() ? random() : 1;
      if (luck < 0.1) return new Error('lost');
      const answer = method === 'GET' ? await phone.get(path, query) : await phone.post(`${path}?${new URLSearchParams(query)}`, form);
      return luck < 0.2 ? new Error('lost') : answer;
    },
  });

/** Sends the order, as the order button does. Returns the amounts on the screen, the charged amounts, and the message. */
async function press(phone: Phone, review: PayableReview) {
  const read = {
    due: Number(getTotal(review, AT_THE_DOOR)),
    coins: Number(review.kelcoin?.value ?? 0),
    credit: Number(review.storecredit?.value ?? 0),
  };
  const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
  hideToast();
  const [error] = await to(sendOrder({ review, groups, method: AT_THE_DOOR, isGiftOrder: false }));
  const [order] = (await phone.get('/shop/ledger')).orders;
  const account = order?.parts[0].account;
  const taken = account && { due: account.rest, coins: account.kelmerit, credit: account.storecredit };
  return { read, taken, word: error?.message ?? store.get(toastAtom)?.text };
}

/**
 * Changes an order at random, in the app and on another device, and taps the order
 * button now and then until the order is placed.
 */
async function walk(number: number): Promise<void> {
  const random = randomFrom(number * 7919);
  const phone = await customer();
  await add(phone, GOODS);
  store.set(shipmentWriteAtom, (await toReview(phone)).deliveries as never);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: String(number) });
  queryClient.clear();

  const story: string[] = [];
  serveFrom(phone, random, () => story.length < STEPS && story.length % 2 === 1);
  const { result, unmount } = renderHook(() => useOrderReview().review, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(refreshReview);
  await waitFor(() => expect(result.current).toBeTruthy());
  for (let isOrdered = false; !isOrdered;) {
    const review = result.current as PayableReview;
    const moves = Object.entries(random() < 0.5 ? here(review) : onAnotherPhone(phone, random));
    const [name = '', move] = moves[Math.floor(random() * moves.length)] ?? [];
    const isPress = story.length >= STEPS || random() < 0.2;
    await act(async () => {
      if (!isPress) return void (await move?.());
      const { read, taken, word } = await press(phone, review);
      isOrdered = Boolean(taken);
      expect({ number, story, outcome: taken ?? typeof word }).toEqual({ number, story, outcome: taken ? read : 'string' });
    });
    story.push(isPress ? 'press' : name);
    if (story.length > STEPS + 2) throw new Error(`Walk ${number} never ends: ${story.join()}`);
  }
  unmount();
}

test('the customer pays exactly the amounts on the screen or gets a message, even if another device changes the order', async () => {
  for (let number = 1; number <= WALKS; number += 1) await walk(number);
}, 120_000);
