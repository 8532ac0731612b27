import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showInfoToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { useFindServiceableLocation, type ServiceableLocationResult } from '@/features/location/find-serviceable-location';

type KnownLocation = Exclude<ServiceableLocationResult, { kind: 'abroad' | 'pincodeMissing' }>;

interface DeviceLocationOptions {
  countryCode: string;
  onLocation: (result: KnownLocation) => void | Promise<void>;
  /** Called if the location can't be determined for a reason that the customer can't fix. */
  onFailure: () => void;
}

/** Implements "Use current location" for customers who have already completed the onboarding. The screen has to render `popup`. */
export function useDeviceLocation({ countryCode, onLocation, onFailure }: DeviceLocationOptions) {
  const navigation = useNavigation();
  const findServiceableLocation = useFindServiceableLocation(countryCode);
  const { showObstacle, isPermissionDenied, popup } = useLocationObstacle();
  const [hasNoPincode, setHasNoPincode] = useState(false);

  const locate = useOneAtATime(async () => {
    const [error, result] = await to(runWithLoader(findServiceableLocation));
    // If the customer has left the screen meanwhile, keep the current delivery location.
    if (!navigation.isFocused()) return;
    if (error) {
      if (!showObstacle(error)) onFailure();
    } else if (result.kind === 'abroad') {
      showInfoToast({ message: AppStrings.geolocation.WE_ARE_NOT_CURRENTLY_SERVING_TO_YOUR_LOCATION });
    } else if (result.kind === 'pincodeMissing') setHasNoPincode(true);
    else await onLocation(result);
  });

  return { locate, isPermissionDenied: isPermissionDenied || hasNoPincode, popup };
}
