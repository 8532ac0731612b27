import { useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View, type ScrollView } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { AddressLabelSelector } from '@/components/checkout/address-label-selector';
import { AddressMap } from '@/components/checkout/address-map';
import { SelectionSheet } from '@/components/checkout/selection-sheet';
import { getCountryFlag } from '@/components/country-switch/country-flag';
import { AppStrings } from '@/core/app-strings';
import { ALL_LOCALITY, AddressLabels } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, InputField, InputTypes } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { showFormError } from '@/design-system/toasts';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { getMobilePrefix } from '@/features/account/contact-rules';
import { readNumber } from '@/features/account/phone-texts';
import { getTypedAddressError } from '@/features/checkout/address-draft';
import { useCityAliases, useCountryCode, useGetLocalityInfo, useGetLocalityList } from '@/state/app-init';
import { useCustomerEmail, useIsNewUser } from '@/state/customer';
import { useIsGCC } from '@/state/location-info';

import { useAddressDraft } from './use-address-draft';
import { useSaveAddress } from './use-save-address';

const { labels, placeholders, validations, SAVE_ADDRESS } = AppStrings.address;
const DONE = { returnKeyLabel: 'Done', returnKeyType: 'done' } as const;

/** Form to add or edit an address, or to complete a partial one. */
export function AddressFormScreen() {
  const { addressId, partialAddress } = useRoute<RouteProp<RouteParams, 'AddressForm'>>().params ?? {};
  const { address, saved, setAddressFields, changePincode } = useAddressDraft({ addressId, partialAddress });
  const { save, map, closeMap } = useSaveAddress({ saved, partialAddress });
  const page = useRef<ScrollView>(null);
  const [openSheet, setOpenSheet] = useState<'locality' | 'city' | null>(null);
  const isGCC = useIsGCC();
  const country = useCountryCode() ?? '';
  const cities = useCityAliases();
  const localityInfo = useGetLocalityInfo();
  const localities = useGetLocalityList({ pincode: address.postcode, city: address.city }).map(({ value }) => value);
  const isFreeLocality = localities.length === 1 && localities[0] === ALL_LOCALITY;
  const hasEmail = useCustomerEmail() !== '';
  const needsEmail = useIsNewUser() && !hasEmail && Boolean(partialAddress);

  useEffectOnce(() => {
    const { checkout } = Analytics.onboarding;
    if (partialAddress) checkout.trackViewAddressFormViaGeolocation({ address });
    else checkout.trackCheckoutViewAddressForm({ address });
    AdjustAnalytics.trackAddressFormView({ addressStatus: saved || partialAddress ? 'edit' : 'create' });
  });

  function submit(): void {
    Keyboard.dismiss();
    // Check the email only if the form has a field for it. Otherwise the customer could not correct the email of a saved address.
    const formError = getTypedAddressError(needsEmail ? address : { ...address, email: '' }, localityInfo, isGCC);
    if (!showFormError(formError)) return void save({ ...address, address_label: address.address_label || AddressLabels.OTHER });
    if (formError === validations.LOCALITY_REQUIRED && !isFreeLocality) setOpenSheet('locality');
  }

  const field = (name: keyof AddressModel & keyof typeof address, testID: string) => ({
    type: InputTypes.FORM,
    value: String(address[name] ?? ''),
    onChangeText: (text: string) => setAddressFields({ [name]: text }),
    testID,
  });
  return (
    <>
      <FormPage ref={page} showsVerticalScrollIndicator={false}>
        <InputField {...field('firstname', 'firstName')} label={labels.NAME} placeholder={placeholders.NAME} autoComplete="name" />
        <InputField
          {...DONE}
          type={InputTypes.PHONE_NUMBER}
          label={labels.MOBILE}
          placeholder={placeholders.MOBILE}
          countryFlag={getCountryFlag(country)}
          mobilePrefix={getMobilePrefix(country)}
          value={address.telephone}
          onChangeText={(text) => setAddressFields({ telephone: readNumber(text, address.country_id) })}
          testID="telephone"
        />
        {needsEmail && (
          <InputField
            {...DONE}
            {...field('email', 'email')}
            label={labels.EMAIL_ID}
            placeholder={placeholders.EMAIL_ID}
            autoCapitalize="none"
          />
        )}
        <View style={styles.row}>
          <View style={styles.third}>
            <InputField {...field('flat_no', 'flatNo')} label={labels.FLAT} placeholder={placeholders.FLAT} />
          </View>
          <View style={styles.rest}>
            <InputField {...field('block_name', 'blockName')} label={labels.BLOCK} placeholder={placeholders.BLOCK} />
          </View>
        </View>
        <InputField {...field('street1', 'street1')} label={labels.BUILDING} placeholder={placeholders.BUILDING} />
        <InputField {...field('street2', 'street2')} label={labels.STREET} placeholder={placeholders.STREET} />
        <InputField {...field('street3', 'street3')} label={labels.LANDMARK} placeholder={placeholders.LANDMARK} />
        {!partialAddress && !isGCC && (
          <InputField
            {...field('postcode', 'postcode')}
            label={labels.PINCODE}
            placeholder={placeholders.PINCODE}
            onChangeText={changePincode}
          />
        )}
        {!partialAddress && isGCC && (
          <InputField
            {...field('city', 'city')}
            label={labels.CITY}
            placeholder={placeholders.CITY}
            editable={false}
            onPress={() => setOpenSheet('city')}
          />
        )}
        {!partialAddress && (
          <InputField
            {...field('street4', 'street4')}
            label={labels.LOCALITY}
            placeholder={placeholders.LOCALITY}
            editable={isFreeLocality}
            onPress={isFreeLocality ? undefined : () => setOpenSheet('locality')}
          />
        )}
        <AddressLabelSelector
          label={address.address_label}
          onLabelChange={(address_label) => setAddressFields({ address_label })}
          onOtherPress={() => page.current?.scrollToEnd()}
          restoresCustomLabel
        />
        <Button size={ButtonSize.LARGE} title={SAVE_ADDRESS} onPress={submit} testID="saveAddressButton" />
      </FormPage>
      <SelectionSheet
        isOpen={openSheet === 'locality'}
        kind="locality"
        names={localities}
        onSelect={(street4) => setAddressFields({ street4 })}
        onClose={() => setOpenSheet(null)}
      />
      <SelectionSheet
        isOpen={openSheet === 'city'}
        kind="city"
        names={cities}
        onSelect={(city) => setAddressFields({ city, street4: '' })}
        onClose={() => setOpenSheet(null)}
      />
      {map && <AddressMap {...map} screenName="AddressFormScreen" onClose={closeMap} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  third: { width: '33%' },
  rest: { flex: 1 },
});
