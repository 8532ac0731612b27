import { useIsFocused } from '@react-navigation/native';

import { useGetSelectedAddressAtom } from '@/state/addresses';
import { useGetCanShowAddressModalAtom, useGetDisableAddressModalAtom, useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

/**
 * Returns whether the address modal is open. It shows if the map-based onboarding is
 * active and the delivery address has no pin, but not while another screen is in front.
 */
export function useIsAddressGateOpen(): boolean {
  const isInFront = useIsFocused();
  const isMapBased = useIsGeolocationOnboardingActive();
  const address = useGetSelectedAddressAtom();
  const canShow = useGetCanShowAddressModalAtom() ?? true;
  const isSettled = useGetDisableAddressModalAtom();
  const hasPin = Boolean(address?.latitude && address.longitude);
  return isInFront && isMapBased && !hasPin && canShow && !isSettled;
}
