import { Pressable, StyleSheet, View, type PressableProps, type StyleProp, type TextStyle } from 'react-native';

import type { Amount } from '@/core/records/server-values';
import { BorderRadius, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

import { ToggleSwitch } from './toggle-switch';

export interface MenuItemProps extends Omit<PressableProps, 'children' | 'style'> {
  iconName?: string;
  title: string;
  subTitle?: string;
  titleStyle?: StyleProp<TextStyle>;
  showRightIcon?: boolean;
  coinBalance?: Amount | null;
  coinImageSource?: string;
  hideSeparator?: boolean;
  boxView?: boolean;
  toggleSwitch?: () => void;
  toggleValue?: boolean;
}

export function MenuItem({
  iconName = '',
  title,
  subTitle = '',
  titleStyle,
  showRightIcon = true,
  coinBalance = null,
  coinImageSource = '',
  hideSeparator = false,
  boxView = false,
  toggleSwitch,
  toggleValue = false,
  ...props
}: MenuItemProps) {
  return (
    <Pressable
      // A row with a switch instead of `onPress` must not be an accessible element. VoiceOver on iOS could not reach the switch inside it.
      accessible={Boolean(props.onPress)}
      accessibilityRole={props.onPress ? 'button' : undefined}
      focusable={Boolean(props.onPress)}
      {...props}
      style={[styles.row, boxView ? styles.box : !hideSeparator && styles.separated]}
    >
      {iconName ? <Icon name={iconName} size={24} color={colors.gray.dark} style={styles.icon} /> : null}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, titleStyle]}>
          {title}
        </Text>
        {subTitle ? <Text style={styles.subTitle}>{subTitle}</Text> : null}
      </View>
      <View style={styles.right}>
        {coinBalance === null ? null : (
          <>
            {coinImageSource ? <Image source={{ uri: coinImageSource }} style={styles.coin} /> : null}
            <Text style={styles.balance}>{Number.parseFloat(String(coinBalance))}</Text>
          </>
        )}
        {showRightIcon ? <Icon name="chevron-forward-outline" size={IconSizes.MEDIUM} color={colors.gray.dark} /> : null}
        {toggleSwitch ? <ToggleSwitch onToggle={toggleSwitch} value={toggleValue} label={title} /> : null}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 56, marginHorizontal: ScreenSpacing.DEFAULT, paddingVertical: 12 },
  separated: { borderBottomWidth: 1, borderBottomColor: colors.line.light },
  box: {
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  icon: { width: 24, marginRight: ScreenSpacing.DEFAULT, textAlign: 'center' },
  texts: { maxWidth: '70%', flexShrink: 1 },
  title: { ...typography.subtitle.default },
  subTitle: { ...typography.body.small, color: colors.gray.medium },
  right: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6, marginLeft: ScreenSpacing.SMALL },
  coin: { width: 18, height: 18 },
  balance: { ...typography.subtitle.default },
});
