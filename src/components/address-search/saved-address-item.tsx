import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { validateIsGCC } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, CustomIconNames, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useGetNonServiceableLocationAtom } from '@/features/location/location-state';
import { getAddressString } from '@/state/address-model';
import { useCountryForAddressSelection, useGetSelectedAddressAtom } from '@/state/addresses';

interface SavedAddressItemProps {
  address: AddressModel;
  numberOfLines?: number;
  hideSelectedLabel?: boolean;
  hideIcon?: boolean;
  boldLabel?: boolean;
  /** Shows the icon next to the label instead of next to the whole address. */
  showInlineIcon?: boolean;
}

/** Renders a saved address. It isn't pressable itself: the parent wraps it in a Pressable if needed. */
export function SavedAddressItem({
  address,
  numberOfLines = 2,
  hideSelectedLabel = false,
  hideIcon = false,
  boldLabel = false,
  showInlineIcon = false,
}: SavedAddressItemProps) {
  const isGCC = validateIsGCC(useCountryForAddressSelection());
  const isDeliveryAddress = useGetSelectedAddressAtom()?.id === address.entity_id;
  const isNonServiceable = Boolean(useGetNonServiceableLocationAtom());
  const isSelected = isDeliveryAddress && !hideSelectedLabel && !isNonServiceable;
  const line = address.placeId ? address.address_line : getAddressString({ address, isGCC });

  return (
    <View style={styles.item}>
      {!hideIcon && !showInlineIcon && <Icon name={CustomIconNames.LOCATION} size={24} />}
      <View style={styles.texts}>
        <View style={styles.labelRow}>
          {showInlineIcon && <Icon name={CustomIconNames.LOCATION_FILL} size={16} color={colors.accent.primary} />}
          <Text
            numberOfLines={1}
            style={[styles.label, boldLabel && styles.bold, showInlineIcon && styles.large, isSelected && styles.besideBadge]}
          >
            {address.address_label}
          </Text>
          {isSelected && <Text style={styles.badge}>{AppStrings.selectAddress.CURRENTLY_SELECTED}</Text>}
        </View>
        {line ? (
          <Text numberOfLines={numberOfLines} style={styles.line}>
            {line}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  item: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  labelRow: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  label: { ...typography.subtitle.default, flexShrink: 1 },
  bold: { fontWeight: FontWeights.BOLD },
  large: { fontSize: 16 },
  besideBadge: { maxWidth: '75%' },
  badge: {
    ...typography.body.extraSmall,
    fontSize: 8,
    color: colors.accent.primary,
    backgroundColor: colors.extras.selectedAddress,
    paddingHorizontal: ScreenSpacing.EXTRA_SMALL,
    borderRadius: BorderRadius.SMALL,
  },
  line: { ...typography.body.small, color: colors.gray.dark },
});
