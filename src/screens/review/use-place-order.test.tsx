import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Pressable } from 'react-native';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { cartWriteAtom } from '@/state/cart';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom } from '@/state/customer';

import { usePlaceOrder } from './use-place-order';

function Page() {
  const { order } = usePlaceOrder();
  return (
    <Pressable
      testID="pay"
      onPress={() => void order({ review: {}, groups: {}, method: { code: 'cashondelivery' }, isGiftOrder: false } as never)}
    />
  );
}

test.each([
  ['first saves the address on the screen if another window has selected a different address', '602', ['601']],
  ['does not save the selected address again', '601', []],
])('placing an order %s', async (_, chosen, saved) => {
  store.set(cartWriteAtom, null);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const shown = { entity_id: '601', city: 'Dubai', street4: 'Deira' };
  store.set(lastUsedAddressWriteAtom, shown as never);
  saveCheckoutAddressIdToStorage(chosen);
  const { requestsTo } = await openScreen(Page, 'Review', {
    responses: {
      '/customer/address': { current_address_id: '602', item: [shown, { entity_id: '602' }] },
      '/saveBillingAddress': { address_id: '601' },
    },
  });
  await act(async () => fireEvent.click(screen.getByTestId('pay')));
  // After the address check, the app requests the cart if the delivery location has changed, or otherwise the order review.
  await waitFor(() => expect([...requestsTo('/xmlconnect/cart'), ...requestsTo('/orderReview')]).not.toEqual([]));
  expect(requestsTo('/saveBillingAddress').map(({ form }) => form['billing[billing_address_id]'] ?? form.billing_address_id)).toEqual(
    saved,
  );
});
