import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View, useWindowDimensions, type ModalProps, type PressableProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BorderRadius, Icon, IconSizes, ScreenSpacing, Spinner, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { Image } from '@/design-system/image';
import { Modal } from '@/design-system/modal';

import { useTopInsetOnTransparentHeader } from '../top-inset';

/** Milliseconds after which the popup can be closed if its image is still loading, even if the props don't allow closing it. */
const MAX_WAIT_MS = 3000;

interface ImagePopupProps extends Omit<PressableProps, 'style' | 'children'> {
  isOpen: boolean;
  uri: string;
  onClose?: () => void;
  /** Renders the image in the full width of the window. A higher image can be scrolled. */
  isFullScreen?: boolean;
  showCloseButton?: boolean;
  animationType?: ModalProps['animationType'];
  isRoundedCorners?: boolean;
  closeButtonColor?: string;
  /** True if the back button closes the popup and, unless `isFullScreen` is set, a tap on the backdrop too. */
  enableEasyClose?: boolean;
  onError?: () => void;
}

type Picture = { state: 'loading' | 'late' | 'failed' } | { state: 'ready'; ratio: number };

function usePicture(uri: string, onError?: () => void): Picture {
  const [picture, setPicture] = useState<Picture>({ state: 'loading' });
  useEffect(() => {
    let isCurrent = true;
    const timer = setTimeout(() => setPicture({ state: 'late' }), MAX_WAIT_MS);
    function settle(next: Picture): void {
      clearTimeout(timer);
      if (isCurrent) setPicture(next);
    }
    Image.getSize(
      uri,
      (width, height) => settle({ state: 'ready', ratio: width / height }),
      () => {
        settle({ state: 'failed' });
        onError?.();
      },
    );
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
    // Callers pass a new `onError` with every render, which must not reload the image.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [uri]);
  return picture;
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

function fit(ratio: number, window: { width: number; height: number }) {
  const [width, height] = [window.width - 32, window.height - 32];
  return width / ratio > height ? { width: height * ratio, height } : { width, height: width / ratio };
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
  ...press
}: ImagePopupProps) {
  // In split-screen mode the window is lower than the screen, and the close button has to stay inside it.
  const window = useWindowDimensions();
  const top = useTopInsetOnTransparentHeader();
  const { top: statusBar } = useSafeAreaInsets();
  const bottom = useBottomInset();
  const picture = usePicture(uri, onError);
  const isMissing = picture.state === 'late' || picture.state === 'failed';
  const canClose = enableEasyClose || isMissing;
  const closeButton = (showCloseButton || isMissing) && <ImageCloseButton onClose={onClose} closeButtonColor={closeButtonColor} />;

  const size =
    picture.state === 'ready' &&
    (isFullScreen ? { width: window.width, height: window.width / picture.ratio } : fit(picture.ratio, window));
  const content = size ? (
    <Pressable
      accessibilityLabel="Popup image"
      accessibilityRole="image"
      {...press}
      style={[isFullScreen ? styles.fullWidth : size, isRoundedCorners && !isFullScreen && styles.rounded]}
    >
      <Image source={{ uri }} style={size} testID="imagePopup-image" />
      {!isFullScreen && <View style={styles.corner}>{closeButton}</View>}
    </Pressable>
  ) : (
    picture.state !== 'failed' && (
      <View style={styles.loading} testID="imagePopup-loading">
        <Spinner />
      </View>
    )
  );

  return (
    <Modal visible transparent animationType={animationType} onRequestClose={canClose ? onClose : undefined} testID="imagePopup-modal">
      <Pressable
        accessible={false}
        accessibilityRole="none"
        accessibilityLabel="Image popup backdrop"
        onPress={canClose && (!isFullScreen || isMissing) ? onClose : undefined}
        style={[styles.backdrop, { height: window.height + top }]}
        testID="imagePopup-backdrop"
      />
      {isFullScreen ? (
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.scrolled, { minHeight: window.height, paddingBottom: bottom }]}
          testID="imagePopup-scrollView"
        >
          {content}
        </ScrollView>
      ) : (
        <View pointerEvents="box-none" style={styles.centred} testID="imagePopup-centeredContainer">
          {content}
        </View>
      )}
      {(isFullScreen || isMissing) && <View style={[styles.corner, { top: statusBar + 8, right: 16 }]}>{closeButton}</View>}
    </Modal>
  );
}

/** Popup with a single image. If the image fails to load, the popup can always be closed, whatever the props say. */
export function ImagePopup(props: ImagePopupProps) {
  return props.isOpen ? <OpenImagePopup key={props.uri} {...props} /> : null;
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
