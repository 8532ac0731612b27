import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { staticFile } from '@/core/static-files';
import { CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { getAddressString } from '@/state/address-model';

const TICK = { uri: staticFile('images/mobile/icons/tick-mark.png') };

function LinearAnimatedProgressBar({ duration }: { duration: number }) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const run = Animated.timing(progress, { toValue: 1, duration, easing: Easing.ease, useNativeDriver: false });
    run.start();
    return () => run.stop();
  }, [progress, duration]);
  const width = progress.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
  return <Animated.View style={[styles.bar, { width }]} />;
}

/** Confirms for a few seconds that the order is placed, and shows the delivery address. */
export function OrderSuccessCheckMark({ address, progressBarDuration }: { address: AddressModel; progressBarDuration: number }) {
  return (
    <View style={styles.page} testID="orderPlaced">
      <View style={styles.content}>
        <View style={styles.circle}>
          <Image source={TICK} contentFit="contain" style={styles.tick} />
        </View>
        <Text accessibilityRole="alert" style={styles.title}>
          {AppStrings.orderSuccess.ORDER_PLACED}
        </Text>
        <View style={styles.row}>
          <Text style={styles.text}>For your</Text>
          <Icon name={CustomIconNames.LOCATION_FILL} size={22} color={colors.neutral.black} />
          <Text style={styles.label}>{address.address_label}</Text>
        </View>
        <Text style={styles.address}>{getAddressString({ address })}</Text>
      </View>
      <LinearAnimatedProgressBar duration={progressBarDuration} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { flex: 1, alignItems: 'center', gap: 12, paddingTop: '20%', paddingHorizontal: 24 },
  circle: {
    width: 200,
    height: 200,
    borderRadius: 100,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.accent.primary,
  },
  tick: { width: 100, height: 100 },
  title: { ...typography.title.bold, fontSize: 18, marginBottom: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { ...typography.body.default },
  label: { ...typography.title.bold },
  address: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark, fontWeight: FontWeights.REGULAR },
  bar: { height: 6, backgroundColor: colors.accent.primary },
});
