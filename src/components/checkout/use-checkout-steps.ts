import { useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import type { AddressConfirmation } from '@/features/checkout/confirm-address';
import type { CheckoutStart } from '@/features/checkout/initiate-checkout';
import { startCheckout } from '@/features/checkout/start-checkout';

/** Leads from one page of the checkout to the next. */
export function useCheckoutSteps() {
  const navigation = useNavigation();

  function openStart(start: CheckoutStart): void {
    if (start.kind === 'chooseAddress') navigation.navigate('AddressList');
    else if (start.kind === 'completeAddress') navigation.navigate('AddressForm', { partialAddress: start.address });
    else if (start.kind === 'chooseDelivery') navigation.navigate('DeliveryOptions');
    else if (start.kind === 'review') navigation.navigate('Review');
    else openRoute(navigation, 'Cart');
  }

  /** Whatever keeps an address from taking the order has a page of its own. */
  function openProblem(confirmation: AddressConfirmation): void {
    if (confirmation.status === 'cartProblem') openRoute(navigation, 'Cart');
    if (confirmation.status === 'no_geolocation' || confirmation.status === 'non_serviceable') {
      navigation.navigate('AddressFormWithMapScreen', { address: confirmation.address, isEdit: true });
    }
    if (confirmation.status === 'update_new_address') {
      const { geo_lat: lat, geo_lng: lng, placeId } = confirmation.address;
      navigation.navigate('AddressFormWithMapScreen', { lat, lng, placeId, isEdit: false });
    }
  }

  return {
    openProblem,
    async checkOut(options?: { isCartFresh?: boolean }): Promise<void> {
      const start = await startCheckout(options);
      if (start) openStart(start);
    },
  };
}
