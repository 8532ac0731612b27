/*
 * Connects the address list sheet with the checkout steps, the address screens and the delete
 * popup. Selecting an address confirms it first and then moves the checkout on. Adding or editing
 * leaves the screen through `leave`, which remembers to reopen the sheet on return. Both `select`
 * and `edit` wait for a request, so they check that the screen is still focused before they
 * navigate.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';

import { useClearAddressSearchInput } from '@/components/address-search/search-text';
import { AddressListBottomSheet } from '@/components/checkout/address-list-bottom-sheet';
import { DeleteAddressPopup } from '@/components/checkout/delete-address-popup';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import type { AddressModel } from '@/core/records/address';
import { updateAddressCentroid, confirmAddress } from '@/features/checkout/confirm-address';
import { isOnlyOnDevice, showErrorIfInUse } from '@/features/checkout/delete-address';
import { hasMapPin } from '@/state/address-model';

interface Props {
  isOpen: boolean;
  setOpen: (isOpen: boolean) => void;
  selectedAddressId?: string;
}

/** Bottom sheet on the delivery options screen to select another delivery address. */
export function AddressChange({ isOpen, setOpen, selectedAddressId }: Props) {
  const navigation = useNavigation();
  const { openNextStep, reopenDeliveryOptions } = useCheckoutSteps();
  // The address waiting for confirmation in the delete popup. Null keeps the popup closed.
  const [deleted, setDeleted] = useState<AddressModel | null>(null);
  const mustReopen = useRef(false);
  useFocusEffect(useClearAddressSearchInput());
  useFocusEffect(
    useCallback(() => {
      // On the first focus the flag is still false, so the sheet doesn't open by itself. Resetting
      // the flag limits each reopening to one return.
      if (mustReopen.current) setOpen(true);
      mustReopen.current = false;
    }, [setOpen]),
  );

  /** Closes the sheet and opens another screen. The sheet reopens when this screen is focused again. */
  function leave(open: () => void): void {
    mustReopen.current = true;
    setOpen(false);
    open();
  }

  async function select(address: AddressModel): Promise<void> {
    const confirmation = await confirmAddress(address);
    // The sheet stays open after a failure, so the customer can pick another address.
    if (!confirmation || confirmation.status === 'error') return;
    setOpen(false);
    if (!navigation.isFocused()) return;
    // A status other than success needs a further step. On success, the delivery options are
    // reopened only if the address changed. Selecting the current address again just closes the
    // sheet.
    if (confirmation.status !== 'success') openNextStep(confirmation);
    else if (confirmation.isAddressChanged) reopenDeliveryOptions();
  }

  /** Opens the map to edit an address. Without a pin, the map opens at the centre of the locality, if the server returns it. */
  async function edit(given: AddressModel): Promise<void> {
    setOpen(false);
    // If the request yields no centroid, the address is edited as given, without a pin.
    const address = hasMapPin(given) ? given : ((await updateAddressCentroid(given, 'DeliveryOptionsScreen')) ?? given);
    if (!navigation.isFocused()) return;
    // An address that exists only on the device opens as a new one, with just its position and
    // place ID. Other addresses are passed whole for editing.
    const { geo_lat: lat, geo_lng: lng, placeId } = address;
    leave(() =>
      navigation.navigate(
        'AddressFormWithMapScreen',
        isOnlyOnDevice(address) ? { lat, lng, placeId, isEdit: false } : { address, isEdit: true },
      ),
    );
  }

  return (
    <>
      <AddressListBottomSheet
        visible={isOpen}
        selectedAddressId={selectedAddressId}
        onClose={() => setOpen(false)}
        onSelectAddress={(address) => void select(address)}
        onAddNewAddress={() => leave(() => navigation.navigate('CheckoutAddressSearch'))}
        onEditAddress={(address) => void edit(address)}
        onDeleteAddress={(address) => {
          if (!showErrorIfInUse(address)) setDeleted(address);
        }}
      />
      <DeleteAddressPopup address={deleted} onClose={() => setDeleted(null)} />
    </>
  );
}
