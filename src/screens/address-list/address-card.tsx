import { Pressable, StyleSheet, View } from 'react-native';

import { AddressLines } from '@/components/delivery/address-lines';
import { AppStrings } from '@/core/app-strings';
import { AddressLabels } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, Button, ButtonSize, ButtonTypes, CustomIconNames, Icon, Text, colors, typography } from '@/design-system';

function getIconName({ address_label: label }: AddressModel) {
  if (label === AddressLabels.HOME) return CustomIconNames.HOME_ALT;
  return label === AddressLabels.WORK ? CustomIconNames.BUILDING : CustomIconNames.LOCATION_FILL;
}

interface Props {
  address: AddressModel;
  isSelected: boolean;
  onAddressPress: () => void;
  onEditPress: () => void;
  onRemovePress: () => void;
}

/** Saved address that the customer can select, edit or remove. */
export function AddressCard({ address, isSelected, onAddressPress, onEditPress, onRemovePress }: Props) {
  const button = { size: ButtonSize.SMALL, type: ButtonTypes.CLEAR, accentColor: colors.accent.secondary } as const;
  return (
    // A tap on the card selects the address. For screen readers, the radio button inside does that.
    <Pressable accessible={false} tabIndex={-1} onPress={onAddressPress} style={[styles.card, isSelected && styles.selected]}>
      <Pressable accessibilityRole="radio" aria-checked={isSelected} onPress={onAddressPress} style={styles.choice} testID="addressCard">
        <View style={styles.texts}>
          <View style={styles.heading}>
            <Icon name={getIconName(address)} size={20} />
            <Text style={styles.label}>{address.address_label}</Text>
          </View>
          <AddressLines address={address} />
        </View>
        <Icon name={isSelected ? 'radio-button-on' : 'radio-button-off'} size={20} color={colors.accent.primary} />
      </Pressable>
      <View style={styles.buttons}>
        <Button {...button} title={AppStrings.address.EDIT} onPress={onEditPress} testID="editButton" />
        <Button {...button} title="Remove" onPress={onRemovePress} testID="removeButton" />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  selected: { backgroundColor: colors.background.lightGreen },
  choice: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 16, paddingBottom: 4 },
  texts: { flexShrink: 1, maxWidth: '80%' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 6 },
  label: { ...typography.title.semiBold, flexShrink: 1 },
  buttons: { flexDirection: 'row', gap: 8, padding: 8 },
});
