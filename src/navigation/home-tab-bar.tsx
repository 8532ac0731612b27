import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { CommonActions, useLinkBuilder } from '@react-navigation/native';
import { Platform, Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';

import { BOTTOM_TABS_HEIGHT } from '@/core/constants';
import type { TabParams } from '@/core/routes';
import { CustomIconNames, FontWeights, Icon, Text, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { getSpaceKeyProps } from '@/design-system/space-key';

const ICONS: Record<keyof TabParams, { plain: string; focused: string }> = {
  Home: { plain: CustomIconNames.HOME, focused: CustomIconNames.HOME_FILL },
  Favorites: { plain: CustomIconNames.HEART, focused: CustomIconNames.HEART_FILL },
  Categories: { plain: CustomIconNames.DRAWER, focused: CustomIconNames.DRAWER_FILL },
  Cart: { plain: CustomIconNames.CART, focused: CustomIconNames.CARD_FILL },
  Account: { plain: CustomIconNames.USER, focused: CustomIconNames.USER_FILL },
};

interface TabProps {
  name: keyof TabParams;
  isFocused: boolean;
  badge: number | string | undefined;
  href: string | undefined;
  onPress: () => void;
}

/** Returns false if the browser handles the click. On the web, tabs are links, and a click with a modifier key can open a new window. */
function opensInThisWindow(event: GestureResponderEvent): boolean {
  if (Platform.OS !== 'web') return true;
  const { metaKey, altKey, ctrlKey, shiftKey } = event as unknown as MouseEvent;
  if (metaKey || altKey || ctrlKey || shiftKey) return false;
  event.preventDefault();
  return true;
}

function Tab({ name, isFocused, badge, href, onPress }: TabProps) {
  const color = isFocused ? colors.accent.primary : colors.neutral.black;
  return (
    <Pressable
      {...{ href }}
      // VoiceOver doesn't announce the role "tab".
      role={Platform.OS === 'ios' ? 'button' : 'tab'}
      aria-selected={isFocused}
      android_ripple={{ borderless: true }}
      testID={name}
      onPress={(event) => opensInThisWindow(event) && onPress()}
      {...getSpaceKeyProps(onPress)}
      style={styles.tab}
    >
      <View style={styles.icon}>
        <Icon name={isFocused ? ICONS[name].focused : ICONS[name].plain} size={20} color={color} style={styles.glyph} />
        {badge !== undefined && (
          <Text numberOfLines={1} style={styles.badge}>
            {badge}
          </Text>
        )}
      </View>
      <Text numberOfLines={1} style={[styles.label, { color }]}>
        {name}
      </Text>
    </Pressable>
  );
}

/** Replaces React Navigation's tab bar, which renders twice as many elements per tab and slows down every launch. */
export function HomeTabBar({ state, navigation, descriptors }: BottomTabBarProps) {
  const bottomInset = useBottomInset();
  const { buildHref } = useLinkBuilder();
  return (
    <View role="tablist" style={[styles.bar, { minHeight: bottomInset + BOTTOM_TABS_HEIGHT, paddingBottom: bottomInset }]}>
      {state.routes.map((route, index) => {
        const isFocused = index === state.index;
        const press = () => {
          const { defaultPrevented } = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
          if (isFocused || defaultPrevented) return;
          navigation.dispatch({ ...CommonActions.navigate(route.name, route.params), target: state.key });
        };
        return (
          <Tab
            key={route.key}
            name={route.name as keyof TabParams}
            isFocused={isFocused}
            badge={descriptors[route.key]?.options.tabBarBadge}
            href={buildHref(route.name, route.params)}
            onPress={press}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.gray.extraLight,
    backgroundColor: colors.neutral.white,
  },
  tab: { flex: 1, alignItems: 'center', padding: 5 },
  icon: { width: 31, height: 28, alignItems: 'center', justifyContent: 'center' },
  glyph: { marginBottom: -10 },
  badge: {
    position: 'absolute',
    top: -3,
    right: -3,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    borderRadius: 9,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 17,
    textAlign: 'center',
    color: colors.neutral.white,
    backgroundColor: colors.accent.primary,
  },
  label: { fontSize: 10, lineHeight: 14, fontWeight: FontWeights.MEDIUM },
});
