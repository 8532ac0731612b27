/*
 * Lets the customer switch between scheduled and express delivery, and shows the delivery time
 * message of the selected mode. The mode lives in the shared store state: the tabs read it and
 * write it through the setters, and keep no copy. `useDefaultMode` writes to the same state when
 * the configuration or the offer changes, so it can replace a choice that the customer has made.
 * It runs even while the tabs are hidden.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { getSpaceKeyProps } from '@/design-system/space-key';
import { SHADOW_EXTRA_LIGHT } from '@/design-system/tokens';
import {
  useAppExpressConfig,
  useExpressStoreDeliveryTimeMessage,
  useInAppExpressActive,
  useIsExpressMode,
  useSetDeliveryMode,
  useStandardStoreDeliveryTimeMessage,
} from '@/state/stores';

interface TabButtonProps {
  icon?: string;
  label?: string;
  isActive?: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * Icon and label come from the configuration and may be missing, so both fall back to an empty
 * string. `onPress` is passed twice: for presses and for the props that handle the space key.
 */
export function TabButton({ icon = '', label = '', isActive = false, onPress, testID }: TabButtonProps) {
  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={isActive}
      onPress={onPress}
      {...getSpaceKeyProps(onPress)}
      style={[styles.tab, isActive && styles.active]}
      testID={testID}
    >
      <Image source={{ uri: icon }} contentFit="contain" style={styles.icon} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

/** Selects the default delivery mode. Selects it again when a new configuration arrives or the available modes change. */
function useDefaultMode(): void {
  // A tap on a tab changes none of the effect's dependencies, so the customer's choice lasts until
  // the configuration, the offer or a setter changes.
  const config = useAppExpressConfig();
  const isOffered = useInAppExpressActive();
  const { setExpressDeliveryMode, setScheduledExpressMode } = useSetDeliveryMode();
  // `Number` is needed because a non-empty string is truthy: `'0'` becomes 0 and thus false, `'1'`
  // becomes true. A missing value becomes NaN, which is false too.
  const isExpressFirst = isOffered && Boolean(Number(config?.default_express));
  // `config` and `isOffered` are dependencies although the effect doesn't read them. A new
  // configuration object selects the default again, even if `isExpressFirst` keeps its value.
  useEffect(() => {
    if (isExpressFirst) setExpressDeliveryMode();
    else setScheduledExpressMode();
  }, [config, isOffered, isExpressFirst, setExpressDeliveryMode, setScheduledExpressMode]);
}

/** Tabs to switch between express and scheduled delivery. They show only if both are available. */
export function DeliveryTimeTabs() {
  const config = useAppExpressConfig();
  const isOffered = useInAppExpressActive();
  const isExpress = useIsExpressMode();
  const { setExpressDeliveryMode, setScheduledExpressMode } = useSetDeliveryMode();
  // Both messages are read in each render, because a hook can't depend on the selected mode.
  const messages = { express: useExpressStoreDeliveryTimeMessage(), scheduled: useStandardStoreDeliveryTimeMessage() };
  // Has to stay above the early return. If express isn't offered, nothing renders, but this call
  // still selects scheduled delivery, so the mode can't stay on express without tabs to change it.
  useDefaultMode();
  if (!config || !isOffered) return null;

  const message = isExpress ? messages.express : messages.scheduled;
  // Scheduled is active whenever express isn't, so exactly one tab is selected. A message without
  // `text` is left out completely, even if it has a prefix or suffix.
  return (
    <View style={styles.box}>
      <View accessibilityRole="tablist" style={styles.tabs}>
        <TabButton
          icon={config.scheduled_icon}
          label={config.scheduled_label}
          isActive={!isExpress}
          onPress={setScheduledExpressMode}
          testID="scheduledTab"
        />
        <TabButton
          icon={config.express_icon}
          label={config.express_label}
          isActive={isExpress}
          onPress={setExpressDeliveryMode}
          testID="expressTab"
        />
      </View>
      {message?.text ? (
        <Text style={styles.message}>
          {message.prefix}
          <Text style={[styles.message, styles.bold]}>{message.text}</Text>
          {message.suffix ? ` ${message.suffix}` : ''}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Two tabs of 48% with `space-between` leave a gap of 4% in the middle.
 */
const styles = StyleSheet.create({
  box: { gap: ScreenSpacing.SMALL, marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
  tabs: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 4,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.lightGrey,
  },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: ScreenSpacing.SMALL,
    width: '48%',
    minHeight: 44,
    borderRadius: BorderRadius.LARGE,
  },
  active: { backgroundColor: colors.neutral.white, ...SHADOW_EXTRA_LIGHT },
  icon: { width: 28, height: 28 },
  label: { ...typography.subtitle.default, flexShrink: 1, fontWeight: FontWeights.BOLD, color: colors.accent.primary },
  message: { ...typography.body.default, textAlign: 'center' },
  bold: { fontWeight: FontWeights.BOLD },
});
