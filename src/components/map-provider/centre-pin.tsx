import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';

import pin from '../../../assets/png/place-marker.png';

const { ORDER_WILL_BE_DELIVERED_HERE, PLACE_THE_PIN_ACCURATELY_ON_MAP } = AppStrings.deliverLocationMap;

interface CentrePinProps {
  isSavedAddress: boolean;
  isTipShown: boolean;
}

/** Pin that stays in place while the map moves below it. The lower end of the pin marks the centre of the map. */
export function CentrePin({ isSavedAddress, isTipShown }: CentrePinProps) {
  return (
    <View style={styles.layer}>
      {isTipShown && (
        <View style={styles.tip}>
          <Text style={styles.title}>{isSavedAddress ? 'Delivery location for the address' : ORDER_WILL_BE_DELIVERED_HERE}</Text>
          <Text style={styles.hint}>{isSavedAddress ? 'Drag pin to adjust' : PLACE_THE_PIN_ACCURATELY_ON_MAP}</Text>
        </View>
      )}
      <LocalImage source={pin} style={styles.pin} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    bottom: '50%',
    left: 0,
    right: 0,
    alignItems: 'center',
    gap: ScreenSpacing.EXTRA_SMALL,
    pointerEvents: 'none',
  },
  tip: {
    paddingVertical: ScreenSpacing.SMALL,
    paddingHorizontal: 12,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.black,
  },
  title: { ...typography.subtitle.default, color: colors.neutral.white, textAlign: 'center' },
  hint: { ...typography.body.small, color: colors.gray.extraLight, textAlign: 'center' },
  pin: { width: 36, height: 36 },
});
