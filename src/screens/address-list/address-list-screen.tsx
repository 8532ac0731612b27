import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { DeleteAddressPopup } from '@/components/checkout/delete-address-popup';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { staticFile } from '@/core/static-files';
import { BorderRadius, Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { Image } from '@/design-system/image';
import { useGetAddressesAtom } from '@/state/addresses';
import { useGetDefaultAddressAtom, useGetLastUsedAddressAtom } from '@/state/checkout-address';

import { AddressCard } from './address-card';
import { useContinueCheckout } from './use-continue-checkout';

const { ADD_NEW_ADDRESS, CONTINUE, NO_ADDRESS } = AppStrings.address;
const Gap = () => <View style={styles.gap} />;

/** Returns the ID of the address to preselect: the one selected in the checkout, else the last one used, else the first. */
function useAddressIdToSelect(addresses: AddressModel[]): string {
  const confirmed = useGetDefaultAddressAtom()?.entity_id;
  const lastUsed = useGetLastUsedAddressAtom()?.entity_id;
  const known = [confirmed, lastUsed].find((id) => id && addresses.some(({ entity_id }) => entity_id === id));
  return known ?? addresses[0]?.entity_id ?? '';
}

function AddAddressButton({ onPress }: { onPress: () => void }) {
  return (
    <View style={styles.add}>
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.CLEAR}
        accentColor={colors.accent.secondary}
        icon="add"
        title={ADD_NEW_ADDRESS}
        onPress={onPress}
        testID="addNewAddressButton"
      />
    </View>
  );
}

/** Lists the saved addresses, so that the customer can select the delivery address of the order. */
export function AddressListScreen() {
  const navigation = useNavigation();
  const { name: route } = useRoute();
  const bottomInset = useBottomInset();
  const addresses = useGetAddressesAtom() ?? [];
  const preselected = useAddressIdToSelect(addresses);
  const [tapped, setTapped] = useState('');
  const [removed, setRemoved] = useState<AddressModel | null>(null);
  const selected = addresses.find(({ entity_id }) => entity_id === tapped) ?? addresses.find(({ entity_id }) => entity_id === preselected);

  function select({ entity_id: addressId }: AddressModel): void {
    setTapped(addressId);
    AdjustAnalytics.trackSelectAddressPageView({ addressId, route });
  }
  function edit({ entity_id: addressId }: AddressModel): void {
    Analytics.onboarding.checkout.trackCheckoutPressEditAddress(addressId);
    navigation.navigate('AddressForm', { addressId });
  }
  const addAddress = () => navigation.navigate('AddressForm');
  const continueCheckout = useContinueCheckout(edit);

  if (!addresses.length) {
    return (
      <View style={[styles.page, styles.empty, { paddingBottom: bottomInset }]}>
        <View style={styles.nothing}>
          <Image source={{ uri: staticFile('images/mobile/home/not_serviceable.png') }} contentFit="contain" style={styles.image} />
          <Text style={styles.nothingText}>{NO_ADDRESS}</Text>
        </View>
        <AddAddressButton onPress={addAddress} />
      </View>
    );
  }
  return (
    <View style={styles.page}>
      <FlatList
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        data={addresses}
        keyExtractor={({ entity_id }) => entity_id}
        renderItem={({ item }) => (
          <AddressCard
            address={item}
            isSelected={item === selected}
            onAddressPress={() => select(item)}
            onEditPress={() => edit(item)}
            onRemovePress={() => setRemoved(item)}
          />
        )}
        extraData={selected}
        ItemSeparatorComponent={Gap}
        ListFooterComponent={<AddAddressButton onPress={addAddress} />}
        ListFooterComponentStyle={styles.listFooter}
        contentContainerStyle={[styles.list, { paddingBottom: bottomInset + LARGE_BUTTON_HEIGHT + ScreenSpacing.DEFAULT }]}
      />
      <View style={[styles.footer, { bottom: bottomInset }]}>
        <Button size={ButtonSize.LARGE} title={CONTINUE} onPress={() => void continueCheckout(selected)} testID="continueButton" />
      </View>
      <DeleteAddressPopup address={removed} onClose={() => setRemoved(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  list: { padding: ScreenSpacing.DEFAULT },
  listFooter: { marginTop: 16 },
  gap: { height: 16 },
  add: { borderWidth: 1, borderStyle: 'dotted', borderColor: colors.accent.secondary, borderRadius: BorderRadius.LARGE },
  footer: { position: 'absolute', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT },
  empty: { padding: ScreenSpacing.DEFAULT },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  image: { width: '80%', aspectRatio: 1.5 },
  nothingText: { ...typography.title.semiBold },
});
