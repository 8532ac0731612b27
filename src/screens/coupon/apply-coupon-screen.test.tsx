import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { AdjustAnalytics } from '@/analytics/adjust-events';
import { store } from '@/core/atoms';
import { toastAtom } from '@/design-system/toasts';
import { ORDER_REVIEW_QUERY } from '@/features/checkout/order-review';
import { OrderReviewModel } from '@/features/checkout/order-review-model';
import { globalErrorReadAtom } from '@/state/global-error';
import { queryClient } from '@/state/query-client';

import { ApplyCouponScreen } from './apply-coupon-screen';

const REVIEW = {
  products: { item: { entity_id: '1', name: 'Prawns' } },
  totals: {
    subtotal: { value: '400' },
    grand_total: { value: '350' },
    discount: { title: 'FISH', value: '-50.00', formated_value: '-INR50' },
  },
  shipping_info: {},
};

test('an invalid coupon code shows the reason and clears the field', async () => {
  const track = jest.spyOn(AdjustAnalytics, 'trackPromoCodeClick').mockImplementation();
  const { requestsTo, route } = await openScreen(ApplyCouponScreen, 'Coupon', {
    responses: { '/SEA%20BREAM': { error: 'For new customers only' } },
  });
  queryClient.setQueryData(ORDER_REVIEW_QUERY, OrderReviewModel(REVIEW));
  const field = screen.getByTestId('couponInput') as HTMLInputElement;
  await act(async () => void fireEvent.change(field, { target: { value: ' sea bream ' } }));
  await act(async () => void fireEvent.click(screen.getByTestId('applyCoupon')));
  expect(requestsTo('/coupon/coupon_code/SEA%20BREAM')).toHaveLength(1);
  expect(store.get(globalErrorReadAtom)).toMatchObject({ title: 'Coupon Code', message: 'For new customers only' });
  expect([field.value, route()?.name]).toEqual(['', 'Coupon']);
  const orderData = { grandTotal: '350.00', discount: { formated_value: '-INR50' } };
  expect(track.mock.calls).toMatchObject([[{ couponCode: 'SEA BREAM', couponStatus: 'invalid', orderData }]]);
});

/** Applies a coupon that reduces the total from 350 to 300. */
async function applyCoupon() {
  const { route } = await openScreen(ApplyCouponScreen, 'Coupon', { responses: { '/FISH': { success: 1 } } });
  queryClient.setQueryDefaults(ORDER_REVIEW_QUERY, { queryFn: async () => ({ grandTotal: '300.00' }) });
  queryClient.setQueryData(ORDER_REVIEW_QUERY, OrderReviewModel(REVIEW));
  await act(async () => void fireEvent.change(screen.getByTestId('couponInput'), { target: { value: 'FISH' } }));
  await act(async () => void fireEvent.click(screen.getByTestId('applyCoupon')));
  await waitFor(() => expect(route()?.name).toBe('HomeTab'));
}

test('applying a coupon closes the screen and loads the new total', async () => {
  await applyCoupon();
  expect(queryClient.getQueryData(ORDER_REVIEW_QUERY)).toEqual({ grandTotal: '300.00' });
});

test('a screen that covers the coupon screen stays open after the coupon is applied', async () => {
  let respond = (_response: object) => undefined as void;
  const { navigation, route, requestsTo } = await openScreen(ApplyCouponScreen, 'Coupon', {
    responses: { '/FISH': new Promise<object>((resolve) => (respond = resolve)) },
    otherRoutes: ['Terms'],
  });
  await act(async () => void fireEvent.change(screen.getByTestId('couponInput'), { target: { value: 'FISH' } }));
  await act(async () => void fireEvent.click(screen.getByTestId('applyCoupon')));
  await act(async () => navigation.navigate('Terms'));
  await act(async () => respond({ success: 1 }));
  await waitFor(() => expect(requestsTo('/applyStoreCredit')).toHaveLength(1));
  await act(async () => {});
  expect(route()?.name).toBe('Terms');
});

test('the analytics event for an applied coupon contains the previous total', async () => {
  const track = jest.spyOn(AdjustAnalytics, 'trackPromoCodeClick').mockClear();
  await applyCoupon();
  expect(track.mock.calls).toMatchObject([[{ couponStatus: 'valid', orderData: { grandTotal: '350.00' } }]]);
});

test.each([
  ['does not restart if the server rejects a coupon', { status: 'error', message: 'Not now' }, 0],
  ['restarts if a coupon request gets no response, because the server may have applied the coupon', new Error('No connection'), 1],
])('the order review %s', async (_, response, requests) => {
  const { requestsTo, route } = await openScreen(ApplyCouponScreen, 'Coupon', { responses: { '/FISH': response } });
  await act(async () => void fireEvent.change(screen.getByTestId('couponInput'), { target: { value: 'FISH' } }));
  await act(async () => void fireEvent.click(screen.getByTestId('applyCoupon')));
  await waitFor(() => expect(store.get(toastAtom)?.kind).toBe('error'));
  expect([requestsTo('/applyStoreCredit').length, route()?.name]).toEqual([requests, 'Coupon']);
});
