/*
 * Draws a button that looks like a search field but takes no text: a tap just calls `onPress`, and
 * the parent decides how to open the search.
 */
import { Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { SHADOW_DEFAULT } from '@/design-system/tokens';

const { SEARCH_FOR_BUILDING } = AppStrings.deliverLocationMap;

/** Link to the address search, styled like its search field. */
export function SearchLink({ onPress }: { onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} hitSlop={1} style={styles.field} testID="mapSearch">
      <Icon name={CustomIconNames.SEARCH} size={18} color={colors.gray.medium} />
      <Text numberOfLines={1} style={styles.text}>
        {SEARCH_FOR_BUILDING}
      </Text>
    </Pressable>
  );
}

/**
 * The absolute position lets the link float over the map instead of taking space from it.
 * `flexShrink` together with the single line cuts a long text off before it can push past the
 * right padding.
 */
const styles = StyleSheet.create({
  field: {
    ...SHADOW_DEFAULT,
    position: 'absolute',
    top: ScreenSpacing.DEFAULT,
    left: ScreenSpacing.DEFAULT,
    right: ScreenSpacing.DEFAULT,
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    gap: ScreenSpacing.SMALL,
    paddingHorizontal: 12,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  text: { ...typography.body.default, flexShrink: 1, color: colors.gray.medium },
});
