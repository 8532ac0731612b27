import { mutationOptions } from '@tanstack/react-query';

import { Experiments } from '@/analytics/experiment';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { asAddressBook, type AddressModel as Address } from '@/core/records/address';
import { AddressModel } from '@/state/address-model';
import { addressesWriteAtom } from '@/state/checkout-address';
import { rejectIfCustomerChanged } from '@/state/customer';

export const checkoutApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCheckoutUrl(),
    params: Experiments.geoLocationOnboarding.isNewVariant() ? { with_vosk: 'true' } : {},
    errorConfig: { title: AppStrings.cart.CHECKOUT, actionText: AppStrings.ordered.OK },
    read: asAddressBook,
  });

export async function checkout(): Promise<Address[]> {
  const { item } = await rejectIfCustomerChanged(checkoutApi(), true);
  return item.map((address) => AddressModel({ ...address }));
}

/** Fetches the customer's addresses for the checkout. Some of them may not be serviceable. */
export const checkoutAddressesMutation = mutationOptions({
  mutationFn: checkout,
  onSuccess: (addresses) => store.set(addressesWriteAtom, addresses),
});
