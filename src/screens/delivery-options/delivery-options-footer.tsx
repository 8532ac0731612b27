/*
 * Lays out the bottom bar of the delivery options: a shadow, the current address with its change
 * button, and the continue button. It holds no state and leaves both actions to the parent, so any
 * check before continuing belongs in `onContinuePress`.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LinearGradient } from '@/design-system/linear-gradient';
import { getAddressString } from '@/state/address-model';

const { DELIVERING_TO, CHANGE, CONTINUE } = AppStrings.deliveryOption;

interface Props {
  /**
   * Null hides the whole address row, including the change button. The continue button stays
   * visible and can still be pressed.
   */
  address: AddressModel | null;
  onChangePress: () => void;
  onContinuePress: () => void;
}

/** Delivery address with a button to change it, and the button to continue to the order review. */
export function DeliveryOptionsFooter({ address, onChangePress, onContinuePress }: Props) {
  // Replaces the bottom side of the footer's margin of 16, while the other three sides keep it.
  const marginBottom = useBottomInset();
  return (
    <View>
      <LinearGradient colors={['transparent', colors.overlay.footerShadow]} style={styles.shadow} />
      <View style={[styles.footer, { marginBottom }]}>
        {address && (
          <View style={styles.row}>
            <View style={styles.texts}>
              <View style={styles.heading}>
                <Icon name={CustomIconNames.LOCATION_FILL} size={20} color={colors.gray.dark} />
                <Text style={styles.label}>
                  {`${DELIVERING_TO} `}
                  <Text style={styles.bold}>{address.address_label}</Text>
                </Text>
              </View>
              <Text style={styles.address}>{getAddressString({ address })}</Text>
            </View>
            <Button
              size={ButtonSize.SMALL}
              type={ButtonTypes.OUTLINE}
              title={CHANGE}
              titleStyle={styles.changeTitle}
              containerStyle={styles.change}
              onPress={onChangePress}
              testID="changeAddressButton"
            />
          </View>
        )}
        <Button size={ButtonSize.LARGE} type={ButtonTypes.FILL} title={CONTINUE} onPress={onContinuePress} testID="proceedToReviewButton" />
      </View>
    </View>
  );
}

/**
 * The shadow is 12 high with a top margin of -12, so it lies over the end of the content above and
 * adds no height to the footer. The texts start at 80% of the row and may shrink, which leaves
 * room for the change button beside a long address.
 */
const styles = StyleSheet.create({
  shadow: { height: 12, marginTop: -12 },
  footer: { gap: 16, margin: 16 },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  texts: { width: '80%', flexShrink: 1 },
  heading: { flexDirection: 'row', gap: 4 },
  label: { ...typography.body.default, flexShrink: 1 },
  bold: { fontWeight: FontWeights.BOLD },
  address: { ...typography.body.small, lineHeight: 16, marginTop: 4, color: colors.gray.dark },
  change: { minHeight: 24 },
  changeTitle: { fontSize: 10 },
});
