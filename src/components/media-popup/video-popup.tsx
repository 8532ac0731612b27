import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, Popup, ScreenSpacing, colors } from '@/design-system';

import { EmbeddedVideo } from './embedded-video';
import { SpecialInfoVideoPopup } from './special-info-video-popup';
import { parseYoutubeVideoId } from './youtube';

interface VidePopupProps {
  url: string;
  isOpen: boolean;
  onClose: () => void;
  /** For videos of the shop; embedded ones keep their own presses. */
  onPress?: () => void;
}

export function VidePopup({ url, isOpen, onClose, onPress }: VidePopupProps) {
  const id = parseYoutubeVideoId(url);
  if (!id) return <SpecialInfoVideoPopup repeat isPopUpOpen={isOpen} closePopUp={onClose} videoUrl={url} onVideoPress={onPress} />;
  return (
    <Popup
      visible={isOpen}
      width={95}
      animationType="none"
      onClose={onClose}
      body={<EmbeddedVideo id={id} />}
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
