import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { useWhileOnPage } from '@/components/checkout/use-while-on-page';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { showErrorToast } from '@/design-system/toasts';
import { isPlaced, placeAddress } from '@/features/checkout/place-address';
import { orderAddressAtom } from '@/state/addresses';
import { areSlotsLoaded } from '@/state/delivery-slots';

/**
 * Another page, another tab or a refusal may have changed where the order goes. Each time the page comes to stand
 * in front, and before it leads on, server and page are brought together again.
 */
export function useOrderAddressInStep(isInFront: boolean): () => Promise<boolean> {
  const navigation = useNavigation();
  const { openOutcome } = useCheckoutSteps();
  const whileHere = useWhileOnPage('DeliveryOptions');

  async function bringInStep(): Promise<boolean> {
    const address = store.get(orderAddressAtom);
    if (!address || isPlaced(address)) return true;
    const placed = await whileHere((signal) => placeAddress(address, signal));
    if (!navigation.isFocused()) return false;
    openOutcome(placed);
    if (placed.status !== 'success') return false;
    const hasSlots = areSlotsLoaded();
    if (!hasSlots) showErrorToast({ message: AppStrings.deliveryOption.NO_DELIVERY_SLOTS_AVAILABLE });
    return hasSlots;
  }

  useEffect(() => {
    if (isInFront) void bringInStep();
    // oxlint-disable-next-line react/exhaustive-deps -- once each time
  }, [isInFront]);
  return bringInStep;
}
