import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { BorderRadius, Button, ButtonSize, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { Image } from '@/design-system/image';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';
import type { OrderTracking } from '@/features/orders/order-tracking';

import { StatusRow } from './live-tracking';

const imageUrl = (name: string): string => staticFile(`images/mobile/order-tracking/${name}.png`);
const MAP_SHADOW_IMAGE_URL = imageUrl('map-placeholder');
const ORDER_PACKED_URL = imageUrl('order-packed');
const ORDER_DELIVERED_URL = imageUrl('order-delivered');

/** Progress of an order that can't be tracked on a map. */
export const StepProgress = ({ stepsData }: { stepsData: OrderTracking['steps'] }) => (
  <View style={styles.steps}>
    {stepsData.length > 1 && <View style={[styles.line, { height: (stepsData.length - 1) * STEP_HEIGHT }]} />}
    {stepsData.map(({ status, isComplete }, index) => (
      <View key={index} style={styles.step}>
        <View style={[styles.dot, isComplete && styles.done]} />
        <Text style={styles.stepText}>{status}</Text>
      </View>
    ))}
  </View>
);

/** Shows that the order is still in the store, over a blurred image of a map. */
export const LiveOrderTrackingMapShadow = ({ trackingInfo: { overlay, details } }: { trackingInfo: OrderTracking }) => (
  <View>
    <View style={styles.shadow}>
      <Image source={{ uri: MAP_SHADOW_IMAGE_URL }} blurRadius={5} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={styles.packed}>
        <Image source={{ uri: ORDER_PACKED_URL }} contentFit="contain" style={styles.box} />
        <View style={styles.texts}>
          <Text style={styles.title}>{overlay.title}</Text>
          <Text style={styles.small}>{overlay.description}</Text>
        </View>
      </View>
    </View>
    <StatusRow {...details} color={colors.extras.yellow} />
  </View>
);

export function OrderDelivered({ title, description }: { title: string; description: string }) {
  const navigation = useNavigation();
  const marginBottom = useBottomInset();
  return (
    <View style={styles.delivered}>
      <View style={styles.centre}>
        <Image source={{ uri: ORDER_DELIVERED_URL }} contentFit="contain" style={styles.bag} />
        <Text accessibilityRole="header" style={styles.heading}>
          {title}
        </Text>
        {description !== '' && <Text style={styles.note}>{description}</Text>}
      </View>
      <View style={[styles.button, { marginBottom }]}>
        <Button
          size={ButtonSize.LARGE}
          title={AppStrings.orderSuccess.CONTINUE_SHOPPING}
          onPress={() => openRoute(navigation, 'Home')}
          testID="continueButton"
        />
      </View>
    </View>
  );
}

const STEP_HEIGHT = 40;
const DOT = 20;
const styles = StyleSheet.create({
  steps: { marginLeft: 30, marginTop: ScreenSpacing.DEFAULT },
  line: { position: 'absolute', left: DOT / 2 - 2, top: STEP_HEIGHT / 2, width: 4, backgroundColor: colors.extras.orange },
  step: { height: STEP_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12 },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    borderWidth: 3,
    borderColor: colors.extras.orange,
    backgroundColor: colors.neutral.white,
  },
  done: { backgroundColor: colors.extras.orange },
  stepText: { ...typography.body.default, color: colors.neutral.black },
  shadow: { aspectRatio: 1.2, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  packed: {
    width: '85%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
    ...SHADOW_EXTRA_DARK,
  },
  box: { width: '20%', aspectRatio: 1 },
  texts: { flex: 1 },
  title: { ...typography.title.bold, color: colors.neutral.black },
  small: { ...typography.body.small, color: colors.gray.dark, textAlign: 'left' },
  delivered: { flex: 1 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  bag: { width: '50%', aspectRatio: 1 },
  heading: {
    ...typography.title.bold,
    fontSize: 18,
    marginHorizontal: ScreenSpacing.DEFAULT,
    textAlign: 'center',
    color: colors.neutral.black,
  },
  note: { ...typography.body.small, marginHorizontal: ScreenSpacing.DEFAULT, textAlign: 'center', color: colors.gray.dark },
  button: { width: '95%', alignSelf: 'center' },
});
