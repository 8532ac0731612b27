import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, Popup, ScreenSpacing, colors } from '@/design-system';
import { FocusTrap } from '@/design-system/focus-trap';

import { EmbeddedVideo } from './embedded-video';

interface EmbeddedVideoPopupProps {
  id: string;
  isOpen: boolean;
  onClose: () => void;
}

/** Popup with an embedded YouTube video. */
export function EmbeddedVideoPopup({ id, isOpen, onClose }: EmbeddedVideoPopupProps) {
  const [isLoading, setLoading] = useState(true);
  return (
    <Popup
      visible={isOpen}
      width={95}
      animationType="none"
      onClose={onClose}
      body={
        <>
          {/* Without FocusTrap, the player would take the keyboard focus, and the Escape key would not close the popup. */}
          <FocusTrap />
          <EmbeddedVideo id={id} isLoading={isLoading} onLoadEnd={() => setLoading(false)} />
        </>
      }
      footer={
        <View style={styles.footer}>
          <Button
            size={ButtonSize.LARGE}
            type="outline"
            accentColor={colors.gray.medium}
            title={AppStrings.product.CLOSE}
            titleStyle={styles.close}
            onPress={onClose}
            testID="closeButton"
          />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  footer: { marginTop: ScreenSpacing.EXTRA_LARGE },
  close: { color: colors.gray.dark, textTransform: 'capitalize' },
});
