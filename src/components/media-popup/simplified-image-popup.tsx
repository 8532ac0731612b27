import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BorderRadius, Icon, IconSizes, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Modal } from '@/design-system/modal';

interface SimplifiedImagePopupProps {
  source: { uri: string };
  isOpen: boolean;
  onClose: () => void;
  onPress: () => void;
  /** `testID` of the image, and prefix of the `testID`s of the backdrop and the close button. */
  testID: string;
}

/** Popup with an image that can be tapped. A tap anywhere else closes the popup, even if the image never loads. */
export function SimplifiedImagePopup({ source, isOpen, onClose, onPress, testID }: SimplifiedImagePopupProps) {
  const { top } = useSafeAreaInsets();
  const bottom = useBottomInset();
  if (!isOpen) return null;
  return (
    <Modal visible transparent animationType="fade" onRequestClose={onClose}>
      <Pressable
        accessible={false}
        onPress={onClose}
        style={[styles.backdrop, { paddingTop: top, paddingBottom: bottom }]}
        testID={`${testID}-backdrop`}
      >
        <View style={styles.content}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Close"
            hitSlop={8}
            onPress={onClose}
            style={styles.close}
            testID={`${testID}-closeButton`}
          >
            <Icon name="close-outline" size={IconSizes.LARGE} color={colors.neutral.white} />
          </Pressable>
          <Pressable accessibilityRole="button" onPress={onPress} style={styles.frame} testID={testID}>
            <DynamicHeightImage source={source} contentFit="contain" />
          </Pressable>
        </View>
      </Pressable>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.overlay.caption },
  content: { width: '100%', alignItems: 'center' },
  close: {
    position: 'absolute',
    top: -48,
    right: 20,
    width: 35,
    height: 35,
    borderRadius: 35,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay.imageButton,
  },
  frame: { width: '90%', borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
});
