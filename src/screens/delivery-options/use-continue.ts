import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import type { AddressModel } from '@/core/records/address';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { needsPin, proposePin } from '@/features/checkout/confirm-address';
import { isSlotMissing, type DeliveryChoice } from '@/features/checkout/delivery-choice';
import { deliveryAtom, orderAddressAtom } from '@/features/checkout/delivery-sources';
import { saveDeliveryChoice } from '@/features/checkout/save-choice';
import { getIsGeolocationOnboardingActive } from '@/state/onboarding-config';

const SCREEN_NAME = 'DeliveryOptionsScreen';

interface Page {
  choice: DeliveryChoice;
  getChoice: () => DeliveryChoice;
  bringInStep: () => Promise<boolean>;
  /** Without an address nothing can be delivered. */
  chooseAddress: () => void;
}

const isSameChoice = (one: DeliveryChoice, other: DeliveryChoice): boolean => JSON.stringify(one) === JSON.stringify(other);

/** From the chosen delivery to the review of the order. */
export function useContinue({ choice, getChoice, bringInStep, chooseAddress }: Page): () => Promise<void> {
  const navigation = useNavigation();

  /** Riders find the door by its pin. */
  async function askForPin(address: AddressModel): Promise<void> {
    showErrorToast({ message: AppStrings.address.CONFIRM_GEOLOCATION });
    Analytics.onboarding.checkout.trackCheckoutAddressConfirmFail({ address, reason: 'no_geolocation' });
    const proposal = await proposePin(address, SCREEN_NAME);
    if (proposal) navigation.navigate('AddressFormWithMapScreen', { address: proposal, isEdit: true });
  }

  return async () => {
    const address = store.get(orderAddressAtom);
    if (!address) return chooseAddress();
    if (!(await bringInStep())) return;
    const latest = getChoice();
    if (isSlotMissing(latest, store.get(deliveryAtom)) || !isSameChoice(latest, choice)) {
      showErrorToast({ message: AppStrings.deliveryOption.SELECT_DELIVERY_SLOT });
      return;
    }
    if (getIsGeolocationOnboardingActive() && needsPin(address)) return askForPin(address);
    if (await runWithLoader(() => saveDeliveryChoice(latest))) navigation.navigate('Review');
  };
}
