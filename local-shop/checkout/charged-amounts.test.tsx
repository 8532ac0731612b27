/*
 * Tests that an order never charges other amounts than the screen shows without telling the
 * customer. Each run connects the app's real checkout code to the shop through a mock server that
 * loses some messages, while a test client changes the same cart directly. After random changes,
 * the order button is tapped, and the amounts in the shop's ledger are compared with those of the
 * review that was rendered before the tap.
 */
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

import { addToCart, cartItemsIn, goToReview, signedInClient, type TestClient } from '../test-client';

// The mock server runs inside this test. It needs globals that exist in Node, but not in jsdom.
Object.assign(globalThis, runInThisContext('({ Headers, Request, Response, structuredClone })'));
// Keeps the app's other query defaults and retries at once, because lost messages are frequent
// here and waiting would slow down the runs.
queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retryDelay: 0 } });

/**
 * Every run has its own seed, so the number in a failure message is enough to repeat its random
 * choices.
 */
const RUNS = 40;
/**
 * After this many steps, each further step taps the order button.
 */
const STEPS = 8;
const [PRAWNS, PLAN, ADD_ON, COUPON] = ['1340', '9001', 'klvd-548', 'FRESH10'];
const CASH_ON_DELIVERY = { code: 'cashondelivery', name: 'Cash on Delivery', surcharge: { value: '10' } };

type Random = () => number;
type Actions = Record<string, () => Promise<unknown>>;

/** Returns a seeded random function, so that a failed run can be repeated. */
const randomFrom =
  (seed: number): Random =>
  () =>
    (seed = (seed * 48_271) % 2_147_483_647) / 2_147_483_647;

/**
 * The actions depend on the review on the screen, which may be outdated. For example, `wallet`
 * removes the coins if the review shows some, whatever the server has by now.
 */
const actionsInApp = ({ miscItems: [addOn], kelcoin }: PayableReview): Actions => ({
  addOn: async () => addOn && orderExtras.toggleMiscItem(addOn),
  wallet: () => (kelcoin ? orderExtras.removeWallet() : orderExtras.applyWallet()),
  // `to()` catches a failed request, so that the review is refreshed in that case too.
  async coupon() {
    if (store.get(cartReadAtom)?.coupon) return orderExtras.removeCoupon(COUPON);
    await to(runMutation(applyCouponMutation, { couponCode: COUPON }));
    return refreshReview();
  },
});

/**
 * These requests go straight to the shop, so they are never lost, and the app isn't told that its
 * review is outdated.
 */
function actionsOnAnotherDevice(client: TestClient, random: Random): Actions {
  // Looks up the ID each time, because a product that is removed and added again gets a new cart
  // item ID.
  const cartItemId = async (productId: string) =>
    cartItemsIn(await client.get('/xmlconnect/cart')).find((item) => item?.entity_id === productId)?.item_id;
  return {
    async plan() {
      const id = await cartItemId(PLAN);
      return id ? client.post('/xmlconnect/cart/delete', { item_id: id, product: PLAN }) : addToCart(client, PLAN);
    },
    async addOn() {
      const id = await cartItemId(ADD_ON);
      return client.post(`/xmlconnect/cart/${id ? 'remove' : 'add'}MiscItem`, { product: ADD_ON, ...(id && { item_id: id }) });
    },
    quantity: async () =>
      client.post('/xmlconnect/cart/updateItemOptions', { qty: random() < 0.5 ? 1 : 2, product: PRAWNS, id: await cartItemId(PRAWNS) }),
    coupon: () => client.get(`/xmlconnect/cart/coupon/${random() < 0.5 ? 'remove/1/' : ''}coupon_code/${COUPON}`),
    wallet: () =>
      random() < 0.5
        ? client.post('/xmlconnect/checkout/removekelcoin')
        : client.post('/xmlconnect/checkout/applyStoreCredit?v=2', { storecredit: null }),
  };
}

/** Connects the app to the mock server. While `isUnreliable()` returns true, some requests and some responses are lost. */
const connectApp = (client: TestClient, random: Random, isUnreliable: () => boolean) =>
  mockServer({
    // Below 0.1, the shop never sees the request. From 0.1 to 0.2, the shop handles it, but the
    // app gets an error: with 0.15, a coupon may be applied although the app believes that the
    // request failed.
    async ''({ method, path, query, form }: MockRequest) {
      const chance = isUnreliable() ? random() : 1;
      if (chance < 0.1) return new Error('request lost');
      const response = method === 'GET' ? await client.get(path, query) : await client.post(`${path}?${new URLSearchParams(query)}`, form);
      return chance < 0.2 ? new Error('response lost') : response;
    },
  });

/** Sends the order, as the order button does. Returns the amounts on the screen, the charged amounts, and any message to the customer. */
async function tapOrderButton(client: TestClient, review: PayableReview) {
  // Read these amounts from the review passed in, as that is what the customer saw when tapping.
  const shown = {
    due: Number(getTotal(review, CASH_ON_DELIVERY)),
    coins: Number(review.kelcoin?.value ?? 0),
    credit: Number(review.storecredit?.value ?? 0),
  };
  const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
  // Clears any earlier message, which would otherwise count as the explanation for this attempt.
  hideToast();
  const [error] = await to(sendOrder({ review, groups, method: CASH_ON_DELIVERY, isGiftOrder: false }));
  // Asks the ledger instead of relying on the result of `sendOrder()`, because an order can exist
  // even if its response was lost.
  const [order] = (await client.get('/shop/ledger')).orders;
  const totals = order?.parts[0].totals;
  const charged = totals && { due: totals.due, coins: totals.kelmerit, credit: totals.storecredit };
  return { shown, charged, message: error?.message ?? store.get(toastAtom)?.text };
}

/**
 * Runs random steps until the order is placed. Each step changes the order in the app or on another device, or taps the
 * order button.
 */
async function runRandomly(run: number): Promise<void> {
  // The seed must not be 0, because the generator multiplies and would then return 0 forever. Runs
  // start at 1, which gives the seed 7919 and a first value of about 0.178.
  const random = randomFrom(run * 7919);
  const client = await signedInClient();
  await addToCart(client, PRAWNS);
  store.set(shipmentWriteAtom, (await goToReview(client)).deliveries as never);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: String(run) });
  // The app's state is global, so data from the previous run must not remain.
  queryClient.clear();

  const steps: string[] = [];
  // Messages can get lost only during steps that start with 1, 3, 5 or 7 entries in `steps`. The
  // setup and the final orders are reliable, so a run can finish.
  connectApp(client, random, () => steps.length < STEPS && steps.length % 2 === 1);
  const { result, unmount } = renderHook(() => useOrderReview().review, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(refreshReview);
  await waitFor(() => expect(result.current).toBeTruthy());
  for (let isOrdered = false; !isOrdered;) {
    const review = result.current as PayableReview;
    const actions = Object.entries(random() < 0.5 ? actionsInApp(review) : actionsOnAnotherDevice(client, random));
    const [name = '', change] = actions[Math.floor(random() * actions.length)] ?? [];
    // Before the limit, about one step in five is an early attempt to order.
    const isOrdering = steps.length >= STEPS || random() < 0.2;
    await act(async () => {
      if (!isOrdering) return void (await change?.());
      const { shown, charged, message } = await tapOrderButton(client, review);
      isOrdered = Boolean(charged);
      // Either the charged amounts are those on the screen, or the customer gets a message.
      expect({ run, steps, outcome: charged ?? typeof message }).toEqual({ run, steps, outcome: charged ? shown : 'string' });
    });
    // Added after the step, because the length of `steps` decides whether messages get lost during
    // it.
    steps.push(isOrdering ? 'order' : name);
    // The order must succeed by the tenth step. This leaves two attempts after the eight random
    // steps, as the first may end with a message about changed amounts.
    if (steps.length > STEPS + 2) throw new Error(`Run ${run} never places the order: ${steps.join()}`);
  }
  unmount();
}

// The runs are sequential because they share the app's global store, query client and mock server.
test('the customer pays exactly the amounts on the screen or gets a message, even if another device has changed the order', async () => {
  for (let run = 1; run <= RUNS; run += 1) await runRandomly(run);
}, 120_000);
