import { useState } from 'react';

import { store } from '@/core/atoms';
import { ALL_LOCALITY, AddressLabels } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { toPlainDigits } from '@/design-system/plain-digits';
import { defaultAddressState } from '@/features/checkout/address-draft';
import { getListedCity } from '@/features/location/saved-address-location';
import { useAddressById } from '@/state/addresses';
import { useCountryCode, useCountryName } from '@/state/app-init';
import { useAccountName, useCustomerMobile } from '@/state/customer';
import { locationInfoReadAtom, useIsGCC } from '@/state/location-info';

interface DraftSource {
  addressId?: string;
  partialAddress?: AddressModel;
}

/**
 * Holds the fields of the address form. The initial values come from the saved address. For a new address, the name and the
 * phone number come from the customer data, and the other fields from the partial address or the delivery location.
 */
export function useAddressDraft({ addressId = '', partialAddress }: DraftSource) {
  const saved = useAddressById(addressId);
  const firstname = useAccountName();
  const telephone = useCustomerMobile();
  const isGCC = useIsGCC();
  const country = useCountryName() ?? '';
  const country_id = useCountryCode() ?? '';

  const [address, setAddress] = useState<AddressModel>(() => {
    if (saved) return saved;
    if (partialAddress) return { ...partialAddress, firstname, telephone };
    const { locality, pincode, subcity, city } = store.get(locationInfoReadAtom);
    return {
      ...defaultAddressState,
      firstname,
      telephone,
      country,
      country_id,
      street4: locality === ALL_LOCALITY ? '' : locality,
      postcode: pincode,
      city: isGCC ? subcity : city,
      address_label: AddressLabels.HOME,
    };
  });
  const setAddressFields = (fields: Partial<AddressModel>) => setAddress((previous) => ({ ...previous, ...fields }));

  return {
    address,
    saved,
    setAddressFields,
    /** Sets the pincode. Also clears the locality and updates the city, because they depend on the pincode. */
    changePincode(text: string): void {
      // Many customers type a pincode with a space in the middle.
      const postcode = toPlainDigits(text).replace(/\s/g, '');
      setAddressFields({ postcode, street4: '', city: getListedCity({ pincode: postcode, city: address.city }) });
    },
  };
}
