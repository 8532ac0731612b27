import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';

/** Sends the location of the device, on which the products of Corlane Market depend. */
export const setClmLocationMutation = mutationOptions({
  mutationFn: ({ geoLat, geoLng }: { geoLat: number; geoLng: number }) =>
    Api.post({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/setClmLocation', postData: { geo_lat: geoLat, geo_lng: geoLng } }),
});
