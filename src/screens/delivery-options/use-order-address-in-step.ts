import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { useWhileOnPage } from '@/components/checkout/use-while-on-page';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { showErrorToast } from '@/design-system/toasts';
import { isDeliveryAddressSet, setDeliveryAddress } from '@/features/checkout/set-delivery-address';
import { orderAddressAtom } from '@/state/addresses';
import { areSlotsLoaded } from '@/state/delivery-slots';

/**
 * Keeps the delivery address on the server the same as in the app. Another screen, another browser tab
 * or a rejected request may have changed it. The returned function saves the address again if necessary,
 * and returns whether the checkout can continue. It also runs each time this screen comes to the front.
 */
export function useOrderAddressInStep(isInFront: boolean): () => Promise<boolean> {
  const navigation = useNavigation();
  const { openOutcome } = useCheckoutSteps();
  const whileHere = useWhileOnPage('DeliveryOptions');

  async function bringInStep(): Promise<boolean> {
    const address = store.get(orderAddressAtom);
    if (!address || isDeliveryAddressSet(address)) return true;
    const placed = await whileHere((signal) => setDeliveryAddress(address, signal));
    if (!navigation.isFocused()) return false;
    openOutcome(placed);
    if (placed.status !== 'success') return false;
    const hasSlots = areSlotsLoaded();
    if (!hasSlots) showErrorToast({ message: AppStrings.deliveryOption.NO_DELIVERY_SLOTS_AVAILABLE });
    return hasSlots;
  }

  useEffect(() => {
    if (isInFront) void bringInStep();
    // oxlint-disable-next-line react/exhaustive-deps -- run once each time the screen comes to the front
  }, [isInFront]);
  return bringInStep;
}
