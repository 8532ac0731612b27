import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { AddressModel } from '@/core/records/address';
import { showErrorToast } from '@/design-system/toasts';
import { validateLocality } from '@/features/checkout/find-checkout-address';
import { setDeliveryAddress } from '@/features/checkout/set-delivery-address';
import { isCheckoutAddress } from '@/features/checkout/save-address';
import { selectedAddressReadAtom } from '@/state/addresses';
import { appDataReadAtom } from '@/state/app-init';
import { addressesReadAtom, defaultAddressWriteAtom } from '@/state/checkout-address';

/**
 * Returns a function that sets the selected address as the delivery address of the order and opens the next checkout
 * step. If the address has no valid locality, the function calls `edit` instead.
 */
export function useContinueCheckout(edit: (address: AddressModel) => void): (address: AddressModel | undefined) => Promise<void> {
  const navigation = useNavigation();
  const { openNextStep, reopenDeliveryOptions } = useCheckoutSteps();

  return async (address) => {
    if (!address) return showErrorToast({ message: AppStrings.address.SELECT_ADDRESS });
    if (!address.street4 || !validateLocality(store.get(appDataReadAtom)?.locality_info, address)) {
      showErrorToast({ message: AppStrings.address.validations.UPDATE_LOCALITY });
      return edit(address);
    }
    const previousId = store.get(selectedAddressReadAtom)?.id;
    const previousAddress = store.get(addressesReadAtom)?.find(({ entity_id }) => entity_id === previousId);
    const result = await setDeliveryAddress(address);
    // If `isCheckoutAddress()` is true, the server has saved this address despite the error. Only loading the delivery slots has failed.
    if (result.status === 'error' && isCheckoutAddress(address)) store.set(defaultAddressWriteAtom, address);
    if (!navigation.isFocused()) return undefined;
    if (result.status !== 'success') return openNextStep(result);
    if (!result.isAddressChanged) return navigation.navigate('DeliveryOptions');
    Analytics.onboarding.checkout.trackCheckoutSelectAddress({ currentAddress: address, previousAddress });
    return reopenDeliveryOptions();
  };
}
