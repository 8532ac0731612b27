import { useIsFocused } from '@react-navigation/native';

import { useGetSelectedAddressAtom } from '@/state/addresses';
import { useGetCanShowAddressModalAtom, useGetDisableAddressModalAtom, useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

/** Who shops by the map needs a pin. The question waits while another screen is in front. */
export function useIsAddressGateOpen(): boolean {
  const isInFront = useIsFocused();
  const isMapBased = useIsGeolocationOnboardingActive();
  const address = useGetSelectedAddressAtom();
  const canShow = useGetCanShowAddressModalAtom() ?? true;
  const isSettled = useGetDisableAddressModalAtom();
  const hasPin = Boolean(address?.latitude && address.longitude);
  return isInFront && isMapBased && !hasPin && canShow && !isSettled;
}
