import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useRef } from 'react';
import { Pressable, StyleSheet, View, type ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { SavedAddressItem } from '@/components/address-search/saved-address-item';
import { AddressLabelSelector } from '@/components/checkout/address-label-selector';
import { CentrePin } from '@/components/map-provider/centre-pin';
import { MapProviderFactory } from '@/components/map-provider/map-provider-factory';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, CheckBox, CustomIconNames, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { FormPage } from '@/design-system/form-page';
import { toPlainDigits } from '@/design-system/plain-digits';
import { readNumber } from '@/features/account/phone-texts';

import { AddressFormInput } from './address-form-input';
import { useAddressForm } from './use-address-form';

const { labels, placeholders, SAVE_ADDRESS } = AppStrings.address;
const { checkout } = Analytics.onboarding;
const SIDE = 14;
const ignoreMoves = () => undefined;

function MapPreview({ address, onGoBack }: { address: AddressModel; onGoBack: () => void }) {
  const [lat, lng] = [Number(address.geo_lat), Number(address.geo_lng)];
  if (!lat || !lng) return null;
  return (
    <View style={styles.preview}>
      <View style={styles.map}>
        <MapProviderFactory center={{ lat, lng }} onMapDrag={ignoreMoves} />
        <CentrePin isSavedAddress isTipShown={false} />
      </View>
      <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={onGoBack} style={styles.back} testID="goBack" />
    </View>
  );
}

const Heading = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {children}
  </Text>
);

/** Form for the contact and the address details, after the location was confirmed on the map. */
export function AddressFormSubmitScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { params } = useRoute<RouteProp<RouteParams, 'AddressFormSubmitScreen'>>();
  const { address, setAddressFields, usesAccountContact, toggleAccountContact, save } = useAddressForm(params);
  const { top: paddingTop } = useSafeAreaInsets();
  const bottomInset = useBottomInset();
  const page = useRef<ScrollView>(null);

  function backToMap(): void {
    checkout.trackMapViewAfterAddressFormViaGeolocation({ address });
    navigation.goBack();
  }

  const field = (name: 'firstname' | 'telephone' | 'flat_no' | 'block_name' | 'street1' | 'street2' | 'street3', testID: string) => ({
    value: address[name],
    onChangeText: (text: string) => setAddressFields({ [name]: text }),
    testID,
  });
  const contact = { editable: !usesAccountContact };
  return (
    <View style={[styles.page, { paddingTop: paddingTop + ScreenSpacing.SMALL }]}>
      <MapPreview address={address} onGoBack={backToMap} />
      <FormPage ref={page} margin={SIDE} footerHeight={LARGE_BUTTON_HEIGHT + ScreenSpacing.EXTRA_LARGE}>
        {/* The address summary and the tip scroll with the fields. If they were fixed above
            the fields, the keyboard would leave no room for the fields on a small phone. */}
        <SavedAddressItem address={address} boldLabel showInlineIcon hideSelectedLabel />
        <Text style={styles.tip}>Tip: Adding flat and landmark helps our Delivery Partner find you faster</Text>
        <Heading>Contact Details</Heading>
        {!params.isEdit && (
          <Pressable
            accessibilityRole="checkbox"
            aria-checked={usesAccountContact}
            onPress={toggleAccountContact}
            style={styles.toggle}
            testID="accountToggle"
          >
            <CheckBox isActive={usesAccountContact} size={22} />
            <Text style={styles.text}>Use my account name and phone number</Text>
          </Pressable>
        )}
        <View style={styles.row}>
          <View style={styles.half}>
            <AddressFormInput {...field('firstname', 'firstName')} {...contact} label={labels.NAME} placeholder="Receiver Name" />
          </View>
          <View style={styles.half}>
            <AddressFormInput
              {...field('telephone', 'telephone')}
              {...contact}
              label="Phone"
              placeholder="Receiver Mobile No."
              onChangeText={(text) => setAddressFields({ telephone: readNumber(toPlainDigits(text), address.country_id) })}
              returnKeyLabel="Done"
              returnKeyType="done"
            />
          </View>
        </View>
        <Heading>Address Details</Heading>
        <View style={styles.row}>
          <View style={styles.half}>
            <AddressFormInput {...field('flat_no', 'flatNo')} label="House / Flat No." placeholder="Flat No." />
          </View>
          <View style={styles.half}>
            <AddressFormInput {...field('block_name', 'blockName')} label={labels.BLOCK} placeholder={placeholders.BLOCK} />
          </View>
        </View>
        <AddressFormInput {...field('street1', 'street1')} label={placeholders.BUILDING} placeholder={placeholders.BUILDING} />
        <AddressFormInput {...field('street2', 'street2')} label={placeholders.STREET} placeholder={placeholders.STREET} />
        <AddressFormInput {...field('street3', 'street3')} label="Landmark (Optional)" placeholder="Landmark (Optional)" />
        <AddressLabelSelector
          label={address.address_label}
          onLabelChange={(address_label) => setAddressFields({ address_label })}
          onOtherPress={() => page.current?.scrollToEnd()}
        />
      </FormPage>
      <View style={[styles.save, { bottom: bottomInset + ScreenSpacing.DEFAULT }]}>
        <Button size={ButtonSize.LARGE} title={SAVE_ADDRESS} onPress={() => void save()} testID="saveAddressButton" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  preview: { height: '20%', borderRadius: 16, overflow: 'hidden', backgroundColor: colors.background.medium },
  back: { width: 40, height: 40, marginLeft: 18, marginTop: 12 },
  map: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  tip: {
    ...typography.body.small,
    padding: 12,
    borderLeftWidth: 3,
    borderLeftColor: colors.extras.yellow,
    backgroundColor: colors.extras.lightOrange,
  },
  heading: { ...typography.title.semiBold },
  toggle: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...typography.body.default },
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
  save: { position: 'absolute', left: SIDE, right: SIDE },
});
