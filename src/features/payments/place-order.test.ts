import { Api } from '@/core/api';
import { store } from '@/core/cells';
import { withoutAnswer } from '@/core/errors';
import { endOrder, forgetOrder, isOrderUnanswered, rememberOrder, takenOrderReadAtom, takenOrderWriteAtom } from '@/state/unanswered-order';

import { isFormerOrderTaken, placeOrder } from './place-order';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const FULL = { products: { item: { item_id: '1', entity_id: '1340', entity_type: 'simple', name: 'Fish', store_id: '1', qty: '1' } } };
const cartIs = (cart: object) => jest.mocked(Api.get).mockResolvedValue(cart);
const place = () => placeOrder({ paymentMethod: 'pg', groups: {}, isGiftOrder: false }, 240);

test('an order that the shop takes after the app gave up waiting is found', async () => {
  cartIs(FULL);
  jest.mocked(Api.post).mockRejectedValueOnce(withoutAnswer(new Error('Something went wrong')));
  await expect(place()).rejects.toThrow('Something went wrong');
  expect(store.get(takenOrderReadAtom)).toBeNull();
  cartIs({});
  expect(await isFormerOrderTaken()).toBe(true);
  expect(store.get(takenOrderReadAtom)).toEqual({ isOnline: true });
});

test('an order that the shop has refused is not waited for', async () => {
  cartIs(FULL);
  jest.mocked(Api.post).mockRejectedValueOnce(new Error('Oops! Some products are not available.'));
  await expect(place()).rejects.toThrow('not available');
  expect(isOrderUnanswered()).toBe(false);
});

test('an order that another window has sent, and had answered a moment ago, is led to', async () => {
  store.set(takenOrderWriteAtom, null);
  rememberOrder({ isOnline: false });
  endOrder();
  jest.mocked(Api.get).mockImplementation(async () => {
    forgetOrder();
    return {};
  });
  expect(await isFormerOrderTaken()).toBe(true);
  expect(store.get(takenOrderReadAtom)).toEqual({ isOnline: false });
});
