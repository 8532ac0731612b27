import { act, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { CartModel } from '@/features/cart/cart-model';
import { cartWriteAtom } from '@/state/cart';

import { useRecommendedProducts } from './recommendations';

const product = (entity_id: string) => ({ entity_id, type_id: 'simple', name: entity_id, availabilities: ['1'] });
const putIntoCart = (...ids: string[]) =>
  store.set(
    cartWriteAtom,
    CartModel({ products: { item: ids.map((entity_id) => ({ item_id: entity_id, entity_id, name: entity_id, qty: '1' })) } }),
  );

it('recommendations leave out products that are already in the cart, but do not re-render when the cart changes', async () => {
  putIntoCart('2');
  let shown: unknown[] = [];
  let renderCount = 0;
  function Page() {
    shown = useRecommendedProducts({ urlKeys: ['seer-fish'] }).map(({ entity_id }) => entity_id);
    renderCount += 1;
    return null;
  }
  await openScreen(Page, 'Product', { responses: { '/recommendations': { data: ['1', '2', '3'].map(product) } } });
  await waitFor(() => expect(shown).toEqual(['1', '3']));
  const before = renderCount;
  act(() => putIntoCart('2', '1'));
  expect([shown, renderCount]).toEqual([['1', '3'], before]);
});
