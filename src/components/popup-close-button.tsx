/*
 * Places a large close button below the content of a popup, with the default screen spacing above
 * it. The parent closes the popup in `onClosePress`. `style` is applied last, so it can override
 * that margin.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ScreenSpacing } from '@/design-system';

interface PopupCloseButtonProps {
  onClosePress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Footer with a close button, for popups that only show information. */
export const PopupCloseButton = ({ onClosePress, style }: PopupCloseButtonProps) => (
  <View style={[styles.foot, style]}>
    <Button size={ButtonSize.LARGE} title={AppStrings.product.CLOSE} onPress={onClosePress} testID="closeButton" />
  </View>
);

const styles = StyleSheet.create({ foot: { marginTop: ScreenSpacing.DEFAULT } });
