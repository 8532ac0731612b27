import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';

export const storeDeviceIdsMutation = mutationOptions({
  mutationFn: (ids: { advertisementId: string; appId: string; deviceId: string }) =>
    Api.post({
      baseURL: apiEndpoints.getUtilsUrl(),
      endpoint: '/setdevice',
      postData: { advertisement_id: ids.advertisementId, appid: ids.appId, deviceid: ids.deviceId },
    }),
});
export const useStoreDeviceIdsMutation = () => useMutation(storeDeviceIdsMutation);
