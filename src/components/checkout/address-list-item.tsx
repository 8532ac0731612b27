/*
 * Renders a saved address either as a plain block or as a selectable row with an optional menu
 * button. Both forms share the same icon, label fallback and address text, so an address looks
 * alike in each. Nothing here holds state: the caller decides which row is selected and handles
 * the taps.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { AddressLabels } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { getAddressWithName } from '@/state/address-model';

const { DELIVERING_HERE, EDIT, labels } = AppStrings.address;

/**
 * Keyed by the exact address label. For other labels the lookup gives undefined despite the
 * `string` type, and `AddressIcon` then falls back to the location outline.
 */
const ICONS: Record<string, string> = { [AddressLabels.HOME]: 'home-outline', [AddressLabels.WORK]: 'briefcase-outline' };

/**
 * Renders nothing when the formatted address is empty, so that no blank line with a top margin
 * remains under the label.
 */
function AddressText({ address }: { address: AddressModel }) {
  const text = getAddressWithName(address);
  return text ? <Text style={styles.text}>{text}</Text> : null;
}

/**
 * Takes the fields of the address as its props, which is why callers spread the address instead of
 * passing it as one prop.
 */
const AddressIcon = ({ address_label: label }: AddressModel) => (
  <Icon name={ICONS[label] ?? CustomIconNames.LOCATION_OUTLINE} size={20} color={colors.gray.extraDark} />
);

/** Shows a single address, which can't be selected. */
export function SingleAddress({ address }: { address: AddressModel }) {
  return (
    <View>
      <View style={styles.heading}>
        <AddressIcon {...address} />
        <Text style={styles.label}>{address.address_label || labels.OTHER}</Text>
      </View>
      <AddressText address={address} />
    </View>
  );
}

interface Props {
  address: AddressModel;
  isSelected: boolean;
  onPress: () => void;
  /** Called when the menu button is tapped. Without this prop, there is no menu button. */
  onManagePress?: () => void;
}

/**
 * The menu button sits beside the selectable area, not inside it, so a tap on the menu doesn't
 * also select the address.
 */
export function AddressListItem({ address, isSelected, onPress, onManagePress }: Props) {
  // `||` also replaces an empty label, which `??` would keep. The menu button's accessibility
  // label uses the same text, so that a screen reader can tell the menu buttons of differently
  // labelled rows apart.
  const label = address.address_label || labels.OTHER;
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        aria-selected={isSelected}
        onPress={onPress}
        style={styles.choice}
        testID={`addressItem-${address.entity_id}`}
      >
        <AddressIcon {...address} />
        <View style={styles.texts}>
          <View style={styles.heading}>
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
            {isSelected && <Text style={styles.pill}>{DELIVERING_HERE}</Text>}
          </View>
          <AddressText address={address} />
        </View>
      </Pressable>
      {onManagePress && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${EDIT} ${label}`}
          hitSlop={12}
          onPress={onManagePress}
          style={styles.manage}
          testID={`addressManage-${address.entity_id}`}
        >
          <Icon name="ellipsis-vertical" size={18} color={colors.gray.dark} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * `label` may shrink and is cut to one line in the row, which leaves space for the pill when a
 * label is long.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  choice: { flex: 1, flexDirection: 'row', gap: 12, padding: 16 },
  manage: { marginRight: 16 },
  texts: { flex: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { ...typography.subtitle.default, flexShrink: 1, fontWeight: FontWeights.BOLD },
  pill: {
    ...typography.body.extraSmall,
    paddingHorizontal: 8,
    borderRadius: BorderRadius.LARGE,
    overflow: 'hidden',
    color: colors.accent.primary,
    backgroundColor: colors.background.lightGreen,
  },
  text: { ...typography.body.default, fontSize: 13, lineHeight: 18, marginTop: 4, color: colors.gray.dark },
});
