import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View, useWindowDimensions, type ModalProps, type PressableProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BorderRadius, Icon, IconSizes, ScreenSpacing, Spinner, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { Image } from '@/design-system/image';
import { Modal } from '@/design-system/modal';

import { useTopInsetOnTransparentHeader } from '../top-inset';
import { useImageStatus } from './use-image-status';

interface ImagePopupProps extends Omit<PressableProps, 'style' | 'children'> {
  isOpen: boolean;
  uri: string;
  onClose?: () => void;
  /** Renders the image in the full width of the window. An image that is taller than the window can be scrolled. */
  isFullScreen?: boolean;
  showCloseButton?: boolean;
  animationType?: ModalProps['animationType'];
  isRoundedCorners?: boolean;
  closeButtonColor?: string;
  /** Lets the customer close the popup with the back button and, unless `isFullScreen` is set, with a tap on the backdrop. */
  enableEasyClose?: boolean;
  onError?: () => void;
}

interface ImageCloseButtonProps {
  onClose?: () => void;
  closeButtonColor?: string;
  style?: object;
}

export function ImageCloseButton({ onClose, closeButtonColor = colors.neutral.white, style }: ImageCloseButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Close image popup"
      accessibilityHint="Double tap to close the popup"
      hitSlop={8}
      onPress={onClose}
      style={[styles.close, style]}
      testID="imagePopup-closeButton"
    >
      <Icon name="close-outline" size={IconSizes.LARGE} color={closeButtonColor} />
    </Pressable>
  );
}

function Backdrop({ onPress }: { onPress?: () => void }) {
  const { height } = useWindowDimensions();
  const top = useTopInsetOnTransparentHeader();
  return (
    <Pressable
      accessible={false}
      accessibilityRole="none"
      accessibilityLabel="Image popup backdrop"
      onPress={onPress}
      style={[styles.backdrop, { height: height + top }]}
      testID="imagePopup-backdrop"
    />
  );
}

function FullScreenArea({ children }: { children: ReactNode }) {
  const { height } = useWindowDimensions();
  const paddingBottom = useBottomInset();
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.scrolled, { minHeight: height, paddingBottom }]}
      testID="imagePopup-scrollView"
    >
      {children}
    </ScrollView>
  );
}

const CentredArea = ({ children }: { children: ReactNode }) => (
  <View pointerEvents="box-none" style={styles.centred} testID="imagePopup-centeredContainer">
    {children}
  </View>
);

/** Returns the largest size with this aspect ratio that fits into the window with a margin. */
function fit(ratio: number, window: { width: number; height: number }) {
  const [width, height] = [window.width - 32, window.height - 32];
  return width / ratio > height ? { width: height * ratio, height } : { width, height: width / ratio };
}

interface PopupImageProps extends Omit<PressableProps, 'style' | 'children'> {
  uri: string;
  ratio: number;
  isFullScreen: boolean;
  isRoundedCorners: boolean;
  children: ReactNode;
}

function PopupImage({ uri, ratio, isFullScreen, isRoundedCorners, children, ...pressableProps }: PopupImageProps) {
  // Use the size of the window. In split-screen mode, the screen is larger, and the close button would be outside the window.
  const window = useWindowDimensions();
  const size = isFullScreen ? { width: window.width, height: window.width / ratio } : fit(ratio, window);
  return (
    <Pressable
      accessibilityLabel="Popup image"
      accessibilityRole="image"
      {...pressableProps}
      style={[isFullScreen ? styles.fullWidth : size, isRoundedCorners && !isFullScreen && styles.rounded]}
    >
      <Image source={{ uri }} style={size} testID="imagePopup-image" />
      {children}
    </Pressable>
  );
}

function OpenImagePopup({
  uri,
  onClose = () => undefined,
  isFullScreen = false,
  showCloseButton = true,
  animationType = 'fade',
  isRoundedCorners = false,
  closeButtonColor,
  enableEasyClose = false,
  onError,
  ...pressableProps
}: Omit<ImagePopupProps, 'isOpen'>) {
  const { top } = useSafeAreaInsets();
  const image = useImageStatus(uri, onError);
  const isMissing = image.state === 'late' || image.state === 'failed';
  const canClose = enableEasyClose || isMissing;
  const closeButton = (showCloseButton || isMissing) && <ImageCloseButton onClose={onClose} closeButtonColor={closeButtonColor} />;
  const Area = isFullScreen ? FullScreenArea : CentredArea;

  return (
    <Modal visible transparent animationType={animationType} onRequestClose={canClose ? onClose : undefined} testID="imagePopup-modal">
      <Backdrop onPress={canClose && (!isFullScreen || isMissing) ? onClose : undefined} />
      <Area>
        {image.state === 'ready' && (
          <PopupImage {...pressableProps} uri={uri} ratio={image.ratio} isFullScreen={isFullScreen} isRoundedCorners={isRoundedCorners}>
            {!isFullScreen && <View style={styles.corner}>{closeButton}</View>}
          </PopupImage>
        )}
        {(image.state === 'loading' || image.state === 'late') && (
          <View style={styles.loading} testID="imagePopup-loading">
            <Spinner />
          </View>
        )}
      </Area>
      {(isFullScreen || isMissing) && <View style={[styles.corner, { top: top + 8, right: 16 }]}>{closeButton}</View>}
    </Modal>
  );
}

/** Popup with a single image. If the image is slow or fails to load, the popup can be closed even if the props don't allow it. */
export function ImagePopup({ isOpen, ...props }: ImagePopupProps) {
  return isOpen ? <OpenImagePopup key={props.uri} {...props} /> : null;
}

const styles = StyleSheet.create({
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.overlay.backdrop },
  scrolled: { alignItems: 'center', justifyContent: 'center' },
  centred: { flex: 1, marginHorizontal: ScreenSpacing.DEFAULT, alignItems: 'center', justifyContent: 'center' },
  fullWidth: { width: '100%' },
  rounded: { borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  loading: { minHeight: 200, justifyContent: 'center' },
  corner: { position: 'absolute', top: 8, right: 8 },
  close: {
    width: 35,
    height: 35,
    borderRadius: 35,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay.closeButton,
  },
});
