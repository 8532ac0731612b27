import { Pressable, StyleSheet, View } from 'react-native';

import { useDeliverWithLoader } from '@/components/address-search/use-deliver-with-loader';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { FontWeights, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { getLocationOfSavedAddress } from '@/features/location/saved-address-location';
import { getAddressIconName, getAddressString } from '@/state/address-model';
import { useIsGCC } from '@/state/location-info';

import { ItemSeparator } from './list-parts';

export function AddressView({ savedAddress }: { savedAddress: AddressModel }) {
  const isGCC = useIsGCC();
  return (
    <View style={styles.row}>
      <Icon name={getAddressIconName({ address: savedAddress })} size={IconSizes.MEDIUM} color={colors.accent.secondary} />
      <View style={styles.texts}>
        <Text style={styles.label}>{savedAddress.address_label}</Text>
        <Text numberOfLines={2} style={styles.line}>
          {getAddressString({ address: savedAddress, isGCC })}
        </Text>
      </View>
    </View>
  );
}

/** An address that a press has the next order delivered to. */
export function SavedAddress({ savedAddress }: { savedAddress: AddressModel }) {
  const deliverTo = useDeliverWithLoader();
  const deliverHere = () => deliverTo({ address: savedAddress, location: getLocationOfSavedAddress(savedAddress) });
  return (
    <Pressable accessibilityRole="button" onPress={() => void deliverHere()} testID="selectAddress">
      <AddressView savedAddress={savedAddress} />
    </Pressable>
  );
}

export function SavedAddressList({ addresses }: { addresses: AddressModel[] }) {
  if (!addresses.length) return null;
  return (
    <View>
      <Text accessibilityRole="header" style={styles.title}>
        {AppStrings.localitySelection.SAVED_ADDRESSES}
      </Text>
      {addresses.map((address) => (
        <View key={address.entity_id}>
          <SavedAddress savedAddress={address} />
          <ItemSeparator />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...typography.title.semiBold, marginTop: ScreenSpacing.DEFAULT },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  texts: { flex: 1 },
  label: { ...typography.subtitle.default, fontWeight: FontWeights.BOLD },
  line: { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.gray.medium },
});
