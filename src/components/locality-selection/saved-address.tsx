import { Pressable, StyleSheet, View } from 'react-native';

import { useDeliverWithLoader } from '@/components/address-search/use-deliver-with-loader';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { FontWeights, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { getLocationOfSavedAddress } from '@/features/location/saved-address-location';
import { getAddressIconName, getAddressString } from '@/state/address-model';
import { useIsGCC } from '@/state/location-info';

import { ItemSeparator } from './list-parts';

interface AddressViewProps {
  savedAddress: AddressModel;
  /** Renders the address below its icon and label, in the full width and up to four lines. */
  alignTextWithIcon?: boolean;
}

export function AddressView({ savedAddress, alignTextWithIcon = false }: AddressViewProps) {
  const isGCC = useIsGCC();
  const icon = <Icon name={getAddressIconName({ address: savedAddress })} size={IconSizes.MEDIUM} color={colors.accent.secondary} />;
  const label = <Text style={styles.label}>{savedAddress.address_label}</Text>;
  const line = (
    <Text numberOfLines={alignTextWithIcon ? 4 : 2} style={styles.line}>
      {getAddressString({ address: savedAddress, isGCC })}
    </Text>
  );
  if (alignTextWithIcon) {
    return (
      <View style={styles.stack}>
        <View style={styles.heading}>
          {icon}
          {label}
        </View>
        {line}
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <View style={styles.icon}>{icon}</View>
      <View style={styles.texts}>
        {label}
        {line}
      </View>
    </View>
  );
}

/** Saved address that becomes the delivery location when tapped. */
export function SavedAddress({ savedAddress }: { savedAddress: AddressModel }) {
  const deliverTo = useDeliverWithLoader();
  const selectAddress = () => deliverTo({ address: savedAddress, location: getLocationOfSavedAddress(savedAddress) });
  return (
    <Pressable accessibilityRole="button" onPress={() => void selectAddress()} testID="selectAddress">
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
      {addresses.map((address, position) => (
        <View key={address.entity_id}>
          {position > 0 && <ItemSeparator />}
          <SavedAddress savedAddress={address} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...typography.title.semiBold, marginTop: ScreenSpacing.DEFAULT },
  row: { flexDirection: 'row', gap: 12, maxWidth: '90%', paddingVertical: 12 },
  icon: { marginTop: 4 },
  stack: { gap: ScreenSpacing.SMALL, paddingVertical: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  label: { ...typography.subtitle.default, fontWeight: FontWeights.BOLD },
  line: { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.gray.medium },
});
