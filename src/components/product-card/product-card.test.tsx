/*
 * Checks that a cart change redraws only the cards of the product concerned. Both kinds of card
 * are rendered for two products on a real screen, each product inside its own Profiler, which
 * reports the product's name when something in it renders. The store is filled before the screen
 * opens, and the cart is then changed while the cards are mounted.
 */
import { act, screen } from '@testing-library/react';
import { Profiler } from 'react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { CartModel } from '@/features/cart/cart-model';
import { ProductModel } from '@/features/catalogue/product-model';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';

import { HorizontalProductCard } from './horizontal-product-card';
import { ProductCard } from './product-card';

const raw = { type_id: 'simple', price: 450, final_price: 399, vip_price: 379, sell_by: 'pack', qty_increments: 1, availabilities: ['1'] };
const [fish, rice] = ['fish', 'rice'].map((name) => ProductModel({ ...raw, entity_id: name, name }));
/**
 * The entity_id matches the product_id of the subscription plan set in the test, so each cart
 * built here contains that plan.
 */
const plan = { item_id: 'plan', entity_id: '9001', entity_type: 'virtual', name: 'Plan', qty: '1' };
/**
 * Replaces the whole cart. Without ids, the cart holds only the plan.
 */
const putIntoCart = (...ids: string[]) => {
  const lines = ids.map((entity_id) => ({ item_id: entity_id, entity_id, name: entity_id, qty: '1' }));
  store.set(cartWriteAtom, CartModel({ products: { item: [plan, ...lines] } }));
};

it('adding a product to the cart re-renders the cards of this product, but no other cards', async () => {
  const plans = [{ product_id: '9001', name: 'A year', price: 449 }];
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '1', subscription_plans: { active: 1, plans } }, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  putIntoCart();
  const renderedIds = new Set<string>();
  const onRender = (id: string) => renderedIds.add(id);
  const noop = () => undefined;
  const Page = () =>
    [fish, rice].map(
      (product) =>
        product && (
          <Profiler key={product.name} id={product.name} onRender={onRender}>
            <ProductCard product={product} getDeliveryTime={noop} onProductPress={noop} />
            <HorizontalProductCard product={product} onProductPress={noop} />
          </Profiler>
        ),
    );
  await openScreen(Page, 'Products', { params: { categoryId: 'all' }, responses: { '/freeshipping': { subscriptions: [] } } });
  // Two products with two cards each make four member prices. This shows that the cards really
  // display this price before the redraw is measured.
  expect(screen.getAllByTestId('subscriptionPrice')).toHaveLength(4);
  // Forgets the first render, which reported both products; otherwise "rice" would still be in the
  // set at the end.
  renderedIds.clear();
  act(() => putIntoCart('fish'));
  expect([...renderedIds]).toEqual(['fish']);
});
