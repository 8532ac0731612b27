import { CommonActions, useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import type { AddressConfirmation } from '@/features/checkout/confirm-address';
import type { CheckoutStart } from '@/features/checkout/initiate-checkout';
import { startCheckout } from '@/features/checkout/start-checkout';

import { useAbortOnLeave } from './use-abort-on-leave';

/** Starts the checkout and navigates between its screens. */
export function useCheckoutSteps() {
  const navigation = useNavigation();
  const runUntilLeave = useAbortOnLeave('Cart');

  function openFirstStep(start: CheckoutStart): void {
    if (start.kind === 'selectAddress') navigation.navigate('AddressList');
    else if (start.kind === 'completeAddress') navigation.navigate('AddressForm', { partialAddress: start.address });
    else if (start.kind === 'selectDelivery') navigation.navigate('DeliveryOptions');
    else if (start.kind === 'review') navigation.navigate('Review');
    else openRoute(navigation, 'Cart');
  }

  /**
   * Opens the review if no delivery option has to be selected. Opens the cart or the address map if the customer has to change
   * something there.
   */
  function openNextStep(confirmation: AddressConfirmation): void {
    if (confirmation.status === 'skip') navigation.navigate('Review');
    if (confirmation.status === 'cartProblem') openRoute(navigation, 'Cart');
    if (confirmation.status === 'no_geolocation' || confirmation.status === 'non_serviceable') {
      navigation.navigate('AddressFormWithMapScreen', { address: confirmation.address, isEdit: true });
    }
    if (confirmation.status === 'update_new_address') {
      const { geo_lat: lat, geo_lng: lng, placeId } = confirmation.address;
      navigation.navigate('AddressFormWithMapScreen', { lat, lng, placeId, isEdit: false });
    }
  }

  /**
   * Opens the delivery options for another address. They replace the previous delivery options and all screens above them. If there
   * are none, they replace the current screen.
   */
  function reopenDeliveryOptions(): void {
    navigation.dispatch((state) => {
      const previousIndex = state.routes.findIndex(({ name }) => name === 'DeliveryOptions');
      const below = state.routes.slice(0, previousIndex < 0 ? -1 : previousIndex);
      return CommonActions.reset({ ...state, routes: [...below, { name: 'DeliveryOptions' }], index: below.length });
    });
  }

  return {
    openNextStep,
    reopenDeliveryOptions,
    /**
     * Starts the checkout and opens its first screen. Resolves to false if the checkout doesn't start. If the customer leaves the cart
     * meanwhile, no screen opens and no error shows.
     */
    async checkOut(options?: { hasSignedIn?: boolean }): Promise<boolean> {
      const start = await runUntilLeave((signal) => startCheckout({ ...options, signal }));
      if (start) openFirstStep(start);
      return start !== null && start.kind !== 'cartProblem';
    },
  };
}
