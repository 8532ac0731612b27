import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { hasNoResponse } from '@/core/errors';
import { fieldsOf } from '@/core/records/response-fields';
import { isRecord, recordsOf } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { useIsLoggedIn, rejectIfCustomerChanged } from '@/state/customer';
import { MAX_RETRIES } from '@/state/query-client';

import { orderPath } from './order-rules';

const DEFAULT_POLLING_MS = 5000;
const readTitleAndDescription = (value: unknown) => {
  const { title, description } = fieldsOf(value);
  return { title: toStringSafe(title), description: toStringSafe(description) };
};

/** Parses "12.97,77.64" into latitude and longitude. Returns null if the text is invalid. */
function readPoint(text: unknown): [number, number] | null {
  const [latitude = NaN, longitude = NaN] = toStringSafe(text).split(',').map(parseFloat);
  return Number.isFinite(latitude) && Number.isFinite(longitude) ? [latitude, longitude] : null;
}

/** Returns null for an order that can't be tracked, and undefined for an invalid response. */
function OrderTrackingModel(response: unknown) {
  if (!isRecord(response)) return undefined;
  const { success, number, created_at, status, info, order_tracking_feature, order_tracking_info } = response;
  if (success !== true) return null;
  const feature = fieldsOf(order_tracking_feature);
  const tracking = feature.enableOrderTrackingV2 === true ? fieldsOf(order_tracking_info) : {};
  const steps = recordsOf(info as Record<string, unknown>[] | undefined);
  return {
    number: toStringSafe(number),
    createdAt: toStringSafe(created_at),
    status: toStringSafe(status),
    steps: steps.map((step) => ({ status: toStringSafe(step.status), isComplete: Boolean(step.complete) })),
    /** The delivery position, if the order can be tracked on a map. */
    userLatLng: readPoint(tracking.shipping_latlng),
    isQuickCommerce: feature.enableQuickCommerceOrderTracking === true,
    pollingFrequency: Number(feature.polling_frequency) || DEFAULT_POLLING_MS,
    orderStatus: toStringSafe(tracking.order_status),
    details: readTitleAndDescription(tracking.order_status_details),
    overlay: readTitleAndDescription(tracking.address_overlay),
  };
}
export type OrderTracking = NonNullable<ReturnType<typeof OrderTrackingModel>>;

export async function getOrderTrackingDetailsApi({ orderId }: { orderId: string }): Promise<OrderTracking> {
  const tracking = await Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: `/getOrderTracking${orderPath(orderId)}`,
    read: OrderTrackingModel,
  });
  if (!tracking) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
  return tracking;
}

export const getOrderTrackingDetailsQueryKey = (orderId: string) => [Queries.ORDER_TRACKING, orderId] as const;

export const useOrderTrackingDetails = ({ orderId }: { orderId: string }) =>
  useQuery({
    queryKey: getOrderTrackingDetailsQueryKey(orderId),
    queryFn: () => rejectIfCustomerChanged(getOrderTrackingDetailsApi({ orderId })),
    enabled: useIsLoggedIn(),
    // Retry only if the request got no usable response, for example after a lost connection or HTTP 500. If the server has rejected the
    // request, it would reject a retry, too.
    retry: (failures, error) => hasNoResponse(error) && failures < MAX_RETRIES,
  });
