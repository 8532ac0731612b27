import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, Button, ButtonSize, ButtonTypes, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { getAddressIconName } from '@/state/address-model';

interface Props {
  address: AddressModel;
  isSelected: boolean;
  onAddressPress: () => void;
  onEditPress: () => void;
  onRemovePress: () => void;
}

const joined = (separator: string, ...texts: string[]): string => texts.filter(Boolean).join(separator);

/** One address to choose, edit or remove. */
export function AddressCard({ address, isSelected, onAddressPress, onEditPress, onRemovePress }: Props) {
  const { address_label, firstname, flat_no, block_name, street1, street2, street4, city, postcode } = address;
  const button = { size: ButtonSize.SMALL, type: ButtonTypes.CLEAR, accentColor: colors.accent.secondary } as const;
  return (
    <View style={[styles.card, isSelected && styles.selected]}>
      <Pressable accessibilityRole="radio" aria-checked={isSelected} onPress={onAddressPress} style={styles.choice} testID="addressCard">
        <View style={styles.texts}>
          <View style={styles.heading}>
            <Icon name={getAddressIconName({ address })} size={20} />
            <Text style={styles.label}>{address_label}</Text>
          </View>
          <Text style={[styles.line, styles.name]}>{firstname}</Text>
          <Text style={styles.line}>{joined(', ', joined(' ', flat_no, block_name), street1)}</Text>
          <Text style={styles.line}>{joined(', ', street2, street4)}</Text>
          <Text style={styles.line}>{joined(' - ', city, isGCCPincode(postcode) ? '' : postcode)}</Text>
        </View>
        <Icon name={isSelected ? 'radio-button-on' : 'radio-button-off'} size={20} color={colors.accent.primary} />
      </Pressable>
      <View style={styles.buttons}>
        <Button {...button} title={AppStrings.address.EDIT} onPress={onEditPress} testID="editButton" />
        <Button {...button} title="Remove" onPress={onRemovePress} testID="removeButton" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  selected: { backgroundColor: colors.background.lightGreen },
  choice: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 16, paddingBottom: 4 },
  texts: { flexShrink: 1, maxWidth: '85%' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 6 },
  label: { ...typography.title.semiBold, flexShrink: 1 },
  line: { ...typography.body.default, color: colors.gray.extraDark },
  name: { fontWeight: FontWeights.MEDIUM },
  buttons: { flexDirection: 'row', gap: 8, padding: 8 },
});
