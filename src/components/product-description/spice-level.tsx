/*
 * Shows how spicy a dish is as a row of flames, coloured up to its level and pale beyond it.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, Icon, IconSizes, Text, colors, typography } from '@/design-system';
import { SPICE_LEVEL_LIMIT } from '@/design-system/tokens';

/** Spice level of a dish, as a number of flames. Renders nothing if the level is 0. */
export function SpiceLevel({ level = 0 }: { level?: number }) {
  // Written as a negation so that NaN also renders nothing; `level <= 0` would let it through.
  if (!(level > 0)) return null;
  // Screen readers get the row as one element with a single label. Places count from 0, so level 2
  // colours places 0 and 1, and a level above the limit colours all flames.
  return (
    <View accessible accessibilityLabel={`${AppStrings.product.SPICE_LEVEL} ${level} / ${SPICE_LEVEL_LIMIT}`} style={styles.row}>
      <Text style={styles.text}>{AppStrings.product.SPICE_LEVEL}</Text>
      {Array.from({ length: SPICE_LEVEL_LIMIT }, (_, place) => (
        <Icon
          key={place}
          name={CustomIconNames.FLAME}
          size={IconSizes.MEDIUM}
          color={place < level ? colors.extras.spice : colors.gray.extraLight}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 8 },
  text: { ...typography.body.default, marginRight: 4 },
});
