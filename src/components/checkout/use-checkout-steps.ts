import { CommonActions, useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import type { AddressConfirmation } from '@/features/checkout/confirm-address';
import type { CheckoutStart } from '@/features/checkout/initiate-checkout';
import { startCheckout } from '@/features/checkout/start-checkout';

import { useWhileOnPage } from './use-while-on-page';

/** Leads from one page of the checkout to the next. */
export function useCheckoutSteps() {
  const navigation = useNavigation();
  const whileInCart = useWhileOnPage('Cart');

  function openStart(start: CheckoutStart): void {
    if (start.kind === 'chooseAddress') navigation.navigate('AddressList');
    else if (start.kind === 'completeAddress') navigation.navigate('AddressForm', { partialAddress: start.address });
    else if (start.kind === 'chooseDelivery') navigation.navigate('DeliveryOptions');
    else if (start.kind === 'review') navigation.navigate('Review');
    else openRoute(navigation, 'Cart');
  }

  /** An address that leaves no delivery to choose, or can't take the order, leads to a page of its own. */
  function openOutcome(confirmation: AddressConfirmation): void {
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

  /** Another address is delivered to in other ways. The page with those of the former one leaves, so that no way leads back to it. */
  function openDeliveryAnew(): void {
    navigation.dispatch((state) => {
      const former = state.routes.findIndex(({ name }) => name === 'DeliveryOptions');
      const below = state.routes.slice(0, former < 0 ? -1 : former);
      return CommonActions.reset({ ...state, routes: [...below, { name: 'DeliveryOptions' }], index: below.length });
    });
  }

  return {
    openOutcome,
    openDeliveryAnew,
    /** Gives whether the checkout has begun. Who leaves the cart meanwhile is neither led on nor told of it any more. */
    async checkOut(options?: { hasSignedIn?: boolean }): Promise<boolean> {
      const start = await whileInCart((signal) => startCheckout({ ...options, signal }));
      if (start) openStart(start);
      return start !== null && start.kind !== 'cartProblem';
    },
  };
}
