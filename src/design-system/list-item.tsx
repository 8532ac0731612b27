import { Pressable, StyleSheet, View, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

import { Icon } from './icon';
import { IconSizes } from './icon-names';
import { Text } from './text';
import { FontWeights, colors, typography } from './tokens';

export const LIST_ITEM_HEIGHT = 52;

interface ListItemProps extends Omit<PressableProps, 'children'> {
  title?: string;
  iconName?: string;
  iconSize?: number;
  accentColor?: string;
  textContainerStyle?: StyleProp<ViewStyle>;
}

export function ListItem({
  title,
  iconName = '',
  iconSize = IconSizes.MEDIUM,
  accentColor = colors.accent.secondary,
  textContainerStyle,
  ...props
}: ListItemProps) {
  return (
    <Pressable accessibilityRole="button" style={styles.item} {...props}>
      <View style={[styles.row, textContainerStyle]}>
        {iconName ? <Icon name={iconName} size={iconSize} color={accentColor} style={styles.icon} /> : null}
        <Text style={styles.title}>{title}</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  item: { width: '100%' },
  row: { height: LIST_ITEM_HEIGHT, flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
  icon: { marginRight: 16 },
  title: {
    ...typography.subtitle.default,
    fontWeight: FontWeights.REGULAR,
    color: colors.gray.extraDark,
    flexShrink: 1,
  },
});
