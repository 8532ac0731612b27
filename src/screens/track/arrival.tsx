import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { Video } from '@/platform/video';
import type { RiderInfo } from '@/state/rider-location';

const texts = AppStrings.trackOrder;
const icon = (name: string) => ({ uri: staticFile(`images/mobile/icons/${name}.png`) });

interface Props {
  isRiderArrived: boolean;
  isOnTimeDelivery: boolean;
  eta: RiderInfo['eta'];
}

/** Shows the estimated arrival of the rider, or that the rider has arrived. */
export function OrderArrivingTime({ isRiderArrived, isOnTimeDelivery, eta }: Props) {
  const isOnTimeShown = !isRiderArrived && isOnTimeDelivery;
  return (
    <View style={[styles.time, isOnTimeShown && styles.spread]}>
      {isRiderArrived ? (
        <Text style={styles.arrival}>{texts.ARRIVED_AT_YOUR_GATE}</Text>
      ) : (
        <View style={[styles.texts, !isOnTimeShown && styles.centred]}>
          {eta?.title && <Text style={styles.title}>{eta.title}</Text>}
          {eta?.description && <Text style={styles.arrival}>{eta.description}</Text>}
        </View>
      )}
      {isOnTimeShown && (
        <View style={styles.pill}>
          <Image source={icon('flash')} style={styles.icon} />
          <Text style={styles.onTime}>{texts.ON_TIME}</Text>
        </View>
      )}
    </View>
  );
}

/** Replaces the map of a quick-commerce order when the rider has arrived. */
export function OrderArrived({ isArrivedEarly }: { isArrivedEarly: boolean }) {
  const isFocused = useIsFocused();
  const [isLoaded, setLoaded] = useState(false);
  return (
    <View style={styles.arrived}>
      <View style={styles.row}>
        {isArrivedEarly && <Image source={icon('celebrate')} style={styles.party} />}
        <Text accessibilityRole="alert" style={styles.heading}>
          {isArrivedEarly ? texts.ORDER_ARRIVED_EARLY : texts.ORDER_ARRIVED}
        </Text>
      </View>
      <View style={styles.film}>
        <Video
          repeat
          // Without this, the video would keep playing below another screen, such as the order details.
          isPaused={!isFocused}
          uri={staticFile('images/others/delivery_road_v05.mp4')}
          onLoad={() => setLoaded(true)}
          style={StyleSheet.absoluteFill}
        />
        {!isLoaded && <View style={[StyleSheet.absoluteFill, styles.cover]} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  time: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    padding: 8,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.tracking.lavender,
  },
  spread: { justifyContent: 'space-between' },
  texts: { flexShrink: 1 },
  centred: { alignItems: 'center' },
  title: { ...typography.body.small, color: colors.gray.dark },
  arrival: { ...typography.title.bold, fontSize: 18, color: colors.tracking.violet },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 16,
    backgroundColor: colors.tracking.violet,
  },
  icon: { width: 25, height: 25 },
  onTime: { ...typography.body.default, fontSize: 18, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
  arrived: { gap: 8, paddingTop: 12, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  party: { width: 35, height: 35 },
  heading: { ...typography.heading.default, color: colors.neutral.black },
  film: { aspectRatio: 1 },
  cover: { backgroundColor: colors.neutral.white },
});
