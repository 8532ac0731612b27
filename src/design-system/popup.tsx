import type { ReactNode } from 'react';
import { Platform, StyleSheet, View, type ModalProps } from 'react-native';

import { Backdrop } from './backdrop';
import { FullScreenLoader } from './full-screen-loader';
import { useKeyboardHeight } from './keyboard-height';
import { Modal } from './modal';
import { PopupLayer, useRendersInTopModal } from './popup-layers';
import { Text } from './text';
import { BorderRadius, ScreenSpacing, colors, typography } from './tokens';

export interface PopupProps {
  visible?: boolean;
  onClose: (isBackdrop: true) => void;
  title?: unknown;
  numberOfLinesInTitle?: number;
  body?: ReactNode;
  footer?: ReactNode;
  animationType?: ModalProps['animationType'];
  transparent?: boolean;
  /** `width` and `maxHeight` are percentages of the window size. */
  width?: number;
  maxHeight?: number;
}

export function Popup({
  visible = false,
  onClose,
  title = '',
  numberOfLinesInTitle = 1,
  body,
  footer,
  animationType = 'fade',
  transparent = true,
  width = 80,
  maxHeight = 70,
}: PopupProps) {
  const keyboardHeight = useKeyboardHeight();
  const isLayer = useRendersInTopModal();
  if (!visible) return null;
  const close = () => onClose(true);
  const content = (
    <>
      <View style={[styles.area, { paddingBottom: keyboardHeight }]}>
        {/* The card comes before the backdrop, so that keyboards and screen readers reach it first. */}
        <View style={[styles.card, { width: `${width}%`, maxHeight: `${maxHeight}%` }]}>
          {typeof title === 'string' && (
            <Text accessibilityRole="header" numberOfLines={numberOfLinesInTitle} style={styles.title}>
              {title}
            </Text>
          )}
          {body}
          {footer}
        </View>
        <Backdrop onPress={close} />
      </View>
      <FullScreenLoader />
    </>
  );
  if (isLayer) return <PopupLayer>{content}</PopupLayer>;
  return (
    <Modal
      visible
      animationType={animationType}
      transparent={transparent}
      // On the web, back navigation closes the popup. On Android, it does nothing.
      onRequestClose={Platform.OS === 'web' ? close : undefined}
    >
      {content}
    </Modal>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    zIndex: 1,
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  title: {
    ...typography.title.bold,
    // On the web, a long body would otherwise shrink the title to nothing.
    flexShrink: 0,
    color: colors.neutral.black,
    textAlign: 'center',
    textTransform: 'capitalize',
  },
});
