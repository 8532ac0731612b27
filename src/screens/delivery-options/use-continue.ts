import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import type { AddressModel } from '@/core/records/address';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { canCartBeOrdered } from '@/features/checkout/cart-check';
import { needsPin, proposePin } from '@/features/checkout/confirm-address';
import { _missingSlotSelection, getTimes, type DeliveryChoice } from '@/features/checkout/delivery-choice';
import { tellTimes } from '@/features/checkout/delivery-day';
import { deliveryAtom } from '@/features/checkout/delivery-sources';
import { saveDeliveryChoice } from '@/features/checkout/save-choice';
import { orderAddressAtom } from '@/state/addresses';
import { areSlotsLoaded } from '@/state/delivery-slots';
import { untilErrorIsRead } from '@/state/global-error';
import { getIsGeolocationOnboardingActive } from '@/state/onboarding-config';

import { useDoorMap } from './use-door-map';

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
export function useContinue({ choice, getChoice, bringInStep, chooseAddress }: Page) {
  const navigation = useNavigation();
  const { openOutcome } = useCheckoutSteps();
  const { map, askForDoor, closeMap } = useDoorMap(proceedToReview);

  async function proceedToReview(): Promise<void> {
    const isSaved = await runWithLoader(() => saveDeliveryChoice(getChoice()));
    // Whoever has stepped back meanwhile is not led on.
    if (isSaved && navigation.isFocused()) return navigation.navigate('Review');
    await untilErrorIsRead();
    if (!areSlotsLoaded() && navigation.isFocused()) await readAnew();
  }

  /** What was refused has changed at the shop: the times, or the cart. */
  async function readAnew(): Promise<void> {
    if (await runWithLoader(canCartBeOrdered)) await bringInStep();
    else openOutcome({ status: 'cartProblem' });
  }

  /** Riders find the door by its pin. */
  async function askForPin(address: AddressModel): Promise<void> {
    showErrorToast({ message: AppStrings.address.CONFIRM_GEOLOCATION });
    Analytics.onboarding.checkout.trackCheckoutAddressConfirmFail({ address, reason: 'no_geolocation' });
    const proposal = await proposePin(address, SCREEN_NAME);
    if (proposal && navigation.isFocused()) navigation.navigate('AddressFormWithMapScreen', { address: proposal, isEdit: true });
  }

  async function goOn(): Promise<void> {
    const address = store.get(orderAddressAtom);
    if (!address) return chooseAddress();
    if (!(await bringInStep())) return;
    const latest = getChoice();
    const delivery = store.get(deliveryAtom);
    if (_missingSlotSelection(latest, delivery)) return showErrorToast({ message: AppStrings.deliveryOption.SELECT_DELIVERY_SLOT });
    if (!isSameChoice(latest, choice)) return tellTimes(getTimes(latest, delivery));
    if (getIsGeolocationOnboardingActive()) {
      if (needsPin(address)) return askForPin(address);
    } else if (await askForDoor(address)) return;
    await proceedToReview();
  }
  return { map, closeMap, proceed: useOneAtATime(goOn) };
}
