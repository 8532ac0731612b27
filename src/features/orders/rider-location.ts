import { mutationOptions, useMutation } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
import { asListOf, asNumber, asRecord, asFlag, asText, type Reader } from '@/core/records/readers';
import { to } from '@/core/result';
import { useInterval } from '@/design-system/use-interval';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { getCrossDomainToken, getCustomerId, rejectIfCustomerChanged } from '@/state/customer';
import { runQuietly } from '@/state/query-client';
import { riderLocationWriteAtom, type Coordinates, type RiderResponse, type RiderInfo } from '@/state/rider-location';

const titleAndDescription = { title: asText, description: asText };

/** The server sends 0 as latitude and longitude if a position is unknown. */
const asPosition =
  <Position extends Coordinates>(read: Reader<Position>): Reader<Position> =>
  (value) => {
    const position = read(value);
    return position?.latitude && position.longitude ? position : undefined;
  };
const asPoint = { latitude: asNumber, longitude: asNumber };

/** Before a rider is assigned, the server may send a record with empty fields. It counts as no rider. */
const asRider: Reader<NonNullable<RiderInfo['rider']>> = (value) => {
  const rider = asRecord({ ...titleAndDescription, image: asText, phone: asText })(value);
  return rider && Object.values(rider).some(Boolean) ? rider : undefined;
};

const asRiderResponse = asRecord<RiderResponse>({
  data: asRecord<RiderInfo>({
    location: asPosition(asRecord({ ...asPoint, bearing: asNumber }, ['latitude', 'longitude'])),
    deliveryStatus: asText,
    deliveryInfo: asRecord({ title: asText, statusColor: asText }),
    hubCoords: asPosition(asRecord(asPoint, ['latitude', 'longitude'])),
    route: asText,
    eta: asRecord({ ...titleAndDescription, etaInMinutes: asNumber }),
    isOnTimeDelivery: asFlag,
    isRiderArrivedEarly: asFlag,
    isDropped: asFlag,
    shortMessage: asText,
    message: asText,
    shippingAddress: asText,
    notify: asListOf(asRecord({ icon: asText, message: asText })),
    notifyAutoScrollTimeout: asNumber,
    notifyCard: asRecord(titleAndDescription),
    rider: asRider,
    customerSupport: asRecord({ label: asText, image: asText }),
  }),
});

interface RiderLocationRequest {
  /** The order number, not the entity ID of the order. */
  orderId: string;
  screenName: 'HomeScreen' | 'OrderTrackScreen';
}

export const getRiderLocationApi = ({
  customerId,
  orderId,
  token,
  screenName,
}: RiderLocationRequest & { customerId: string; token: string }) =>
  Api.get({
    baseURL: apiEndpoints.getRiderLocationUrl(customerId, orderId),
    endpoint: '',
    params: { screenName },
    headers: { Authorization: `Bearer ${token}` },
    read: asRiderResponse,
  });

export const getRiderLocationMutation = mutationOptions({
  async mutationFn({ orderId, screenName }: RiderLocationRequest) {
    const request = { customerId: getCustomerId(), token: getCrossDomainToken(), orderId, screenName };
    const response = await rejectIfCustomerChanged(getRiderLocationApi(request));
    store.set(riderLocationWriteAtom, { data: { [orderId]: response }, merge: true });
    return response;
  },
});
export const useGetRiderLocationMutation = () => useMutation(getRiderLocationMutation);

const MIN_REJECTION_INTERVAL_MS = 60_000;

interface RiderPollingOptions extends RiderLocationRequest {
  period: number;
  /** Called when the server rejects a request, but at most once a minute. The order may have ended then. */
  onRejected?: () => void;
}

/** Fetches the position of the rider immediately and then at regular intervals. Pauses while `orderId` is empty. */
export function useRiderPolling({ orderId, screenName, period, onRejected }: RiderPollingOptions): void {
  const rejectedAt = useRef(0);
  const fetchLocation = useLatestCallback(async () => {
    const [error] = await to(runQuietly(getRiderLocationMutation, { orderId, screenName }));
    if (!onRejected || !error || hasNoResponse(error) || Date.now() - rejectedAt.current < MIN_REJECTION_INTERVAL_MS) return;
    rejectedAt.current = Date.now();
    onRejected();
  });
  useEffect(() => {
    if (orderId) void fetchLocation();
  }, [orderId, fetchLocation]);
  useInterval(() => void fetchLocation(), orderId ? period : null);
}
