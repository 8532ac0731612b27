import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { DeleteAddressPopup } from '@/components/checkout/delete-address-popup';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, Button, ButtonSize, ButtonTypes, CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useGetAddressesAtom } from '@/state/addresses';
import { useGetDefaultAddressAtom, useGetLastUsedAddressAtom } from '@/state/checkout-address';

import { AddressCard } from './address-card';
import { useContinueCheckout } from './use-continue-checkout';

const { ADD_NEW_ADDRESS, CONTINUE, NO_ADDRESS } = AppStrings.address;
const Gap = () => <View style={styles.gap} />;

/** The address confirmed for this checkout, else the last one used, else the first. */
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

/** Every address of the shopper: one is chosen for the order. */
export function AddressListScreen() {
  const navigation = useNavigation();
  const { name: route } = useRoute();
  const paddingBottom = useBottomInset();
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
  const goOn = useContinueCheckout(edit);

  if (!addresses.length) {
    return (
      <View style={[styles.page, styles.empty, { paddingBottom }]}>
        <View style={styles.nothing}>
          <Icon name={CustomIconNames.LOCATION_FILL} size={64} color={colors.gray.light} />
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
        contentContainerStyle={styles.list}
      />
      <View style={[styles.footer, { paddingBottom }]}>
        <Button size={ButtonSize.LARGE} title={CONTINUE} onPress={() => void goOn(selected)} testID="continueButton" />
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
  add: { borderWidth: 1, borderStyle: 'dashed', borderColor: colors.accent.secondary, borderRadius: BorderRadius.LARGE },
  footer: { paddingTop: 8, paddingHorizontal: ScreenSpacing.DEFAULT },
  empty: { padding: ScreenSpacing.DEFAULT },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  nothingText: { ...typography.title.semiBold },
});
