import { CommonActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { AddressLabels } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { RouteParams } from '@/core/routes';
import { runWithLoader } from '@/design-system/loader';
import { showFormError } from '@/design-system/toasts';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { createAddressId, defaultAddressState, getAddressError } from '@/features/checkout/address-draft';
import { submitAddress } from '@/features/checkout/submit-address';
import { useAccountName, useCustomerMobile } from '@/state/customer';

const { LABEL_REQUIRED } = AppStrings.address.validations;
const { checkout } = Analytics.onboarding;

type Params = RouteParams['AddressFormSubmitScreen'];

/** Holds the fields of the address form and saves the address. */
export function useAddressForm({ address: initialAddress, isEdit, placeId = '', hasSeenForm }: Params) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const account = { firstname: useAccountName(), telephone: useCustomerMobile() };
  const hasAccountContact = initialAddress.firstname === account.firstname && initialAddress.telephone === account.telephone;
  const [usesAccountContact, setUsesAccountContact] = useState(!isEdit && (hasAccountContact || !hasSeenForm));
  const [address, setAddress] = useState<AddressModel>(() =>
    hasSeenForm ? initialAddress : { ...defaultAddressState, ...initialAddress, ...account, address_label: AddressLabels.HOME },
  );
  const [newId] = useState(createAddressId);
  const setAddressFields = (fields: Partial<AddressModel>) => setAddress({ ...address, ...fields });
  useEffectOnce(() => checkout.trackViewAddressFormViaGeolocation({ address: initialAddress }));

  // Pass the typed fields back to the map screen on unmount, so that they
  // are kept however the customer goes back (button, gesture, browser).
  const passFieldsToMap = useEffectEvent(() => {
    const map = navigation.getState().routes.findLast(({ name }) => name === 'AddressFormWithMapScreen');
    if (map) navigation.dispatch({ ...CommonActions.setParams({ enteredAddress: address }), source: map.key });
  });
  useEffect(() => () => passFieldsToMap(), []);

  function toggleAccountContact(): void {
    setUsesAccountContact(!usesAccountContact);
    setAddressFields(usesAccountContact ? { firstname: '', telephone: '' } : account);
  }

  const save = useOneAtATime(async () => {
    Keyboard.dismiss();
    checkout.trackSubmitAddressFormViaGeolocation({ address });
    // Skip the email check: this form has no email field, so the customer could not correct an invalid email.
    const formError = getAddressError({ ...address, email: '' }) || (address.address_label ? '' : LABEL_REQUIRED);
    if (showFormError(formError)) return;
    const result = await runWithLoader(() =>
      submitAddress(
        { ...address, entity_id: address.entity_id || newId },
        // Don't set `dontSaveAsLastUsedAddress`, because the delivery options screen shows the last used address.
        { newAddress: !isEdit, saveInAddressBook: !isEdit, oldAddressSave: isEdit, ...(placeId && { partialAddress: { placeId } }) },
        newId,
      ),
    );
    if (!navigation.isFocused()) return;
    if (result.status === 'cartProblem') openRoute(navigation, 'Cart');
    if (result.status === 'saved') navigation.navigate('DeliveryOptions');
  });

  return { address, setAddressFields, usesAccountContact, toggleAccountContact, save };
}
