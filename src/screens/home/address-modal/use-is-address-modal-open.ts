import { useIsFocused } from '@react-navigation/native';

import { useGetSelectedAddressAtom } from '@/state/addresses';
import { useGetCanShowAddressModalAtom, useGetDisableAddressModalAtom, useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

/**
 * Returns whether the address modal is open. It opens on the home screen, at most once per launch, if the map-based
 * onboarding is active and there is no delivery address with a map pin.
 */
export function useIsAddressModalOpen(): boolean {
  const isInFront = useIsFocused();
  const isMapBased = useIsGeolocationOnboardingActive();
  const address = useGetSelectedAddressAtom();
  const canShow = useGetCanShowAddressModalAtom() ?? true;
  const isSettled = useGetDisableAddressModalAtom();
  const hasPin = Boolean(address?.latitude && address.longitude);
  return isInFront && isMapBased && !hasPin && canShow && !isSettled;
}
