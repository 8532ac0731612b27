import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/cells';
import { asAnyRecord } from '@/core/records/readers';
import { publishCart } from '@/features/cart/cart-api';
import { cartReadAtom } from '@/state/cart';
import { queryClient } from '@/state/query-client';

import { APPLY_STORE_CREDIT_QUERY_KEY, storeCreditsReadAtom, storeCreditsWriteAtom } from './store-credit';

export const removeCouponMutation = mutationOptions({
  mutationFn: ({ couponCode }: { couponCode: string }) =>
    Api.get({
      baseURL: apiEndpoints.getCartUrl(),
      endpoint: `/coupon/remove/1/coupon_code/${encodeURIComponent(couponCode)}`,
      read: asAnyRecord,
    }),
  onSuccess() {
    const cart = store.get(cartReadAtom);
    if (cart) publishCart({ ...cart, coupon: '' });
  },
});

export const removeKelcoinMutation = mutationOptions({
  mutationFn: () => Api.post({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/removekelcoin', postData: {}, read: asAnyRecord }),
  onSuccess() {
    const credits = store.get(storeCreditsReadAtom);
    if (!credits?.kelcoin) return;
    const left = { ...credits, kelcoin: { ...credits.kelcoin, value: '', tnc: '' } };
    store.set(storeCreditsWriteAtom, left);
    queryClient.setQueryData(APPLY_STORE_CREDIT_QUERY_KEY, left);
  },
});

const post = (endpoint: string, postData: Record<string, string>) =>
  Api.post({ baseURL: apiEndpoints.getCartUrl(), endpoint, postData, read: asAnyRecord });
export const addMiscItemToCart = ({ productId }: { productId: string }) => post('/addMiscItem', { product: productId });
export const removeMiscItemFromCart = ({ itemId, productId }: { itemId: string; productId: string }) =>
  post('/removeMiscItem', { product: productId, item_id: itemId });
