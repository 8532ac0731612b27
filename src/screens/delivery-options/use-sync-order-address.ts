import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { useAbortOnLeave } from '@/components/checkout/use-abort-on-leave';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { showErrorToast } from '@/design-system/toasts';
import { isDeliveryAddressSet, setDeliveryAddress } from '@/features/checkout/set-delivery-address';
import { orderAddressAtom } from '@/state/addresses';
import { areSlotsLoaded } from '@/state/delivery-slots';

/**
 * Keeps the delivery address on the server the same as in the app. Another screen, another browser tab or a failed
 * request may have changed the address on the server. The returned function saves the address and refetches the slots if
 * necessary. It returns false if the customer can't continue on this screen. It also runs each time `isInFront` becomes true.
 */
export function useSyncOrderAddress(isInFront: boolean): () => Promise<boolean> {
  const navigation = useNavigation();
  const { openNextStep } = useCheckoutSteps();
  const runUntilLeave = useAbortOnLeave('DeliveryOptions');

  async function syncAddress(): Promise<boolean> {
    const address = store.get(orderAddressAtom);
    if (!address || isDeliveryAddressSet(address)) return true;
    const result = await runUntilLeave((signal) => setDeliveryAddress(address, signal));
    if (!navigation.isFocused()) return false;
    openNextStep(result);
    if (result.status !== 'success') return false;
    const hasSlots = areSlotsLoaded();
    if (!hasSlots) showErrorToast({ message: AppStrings.deliveryOption.NO_DELIVERY_SLOTS_AVAILABLE });
    return hasSlots;
  }

  useEffect(() => {
    if (isInFront) void syncAddress();
    // oxlint-disable-next-line react/exhaustive-deps -- run once each time the screen comes to the front
  }, [isInFront]);
  return syncAddress;
}
