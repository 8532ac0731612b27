import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Button, ButtonSize, Popup, ScreenSpacing, Spinner, colors } from '@/design-system';
import { WebAddress } from '@/platform/web-address';

import { SpecialInfoVideoPopup } from './special-info-video-popup';
import { YOUTUBE_REFERER, getEmbedYoutubeLink, parseYoutubeVideoId } from './youtube';

const PLAYER_HEIGHT = 200;

interface VidePopupProps {
  url: string;
  isOpen: boolean;
  onClose: () => void;
  /** For videos of the shop; embedded ones keep their own presses. */
  onPress?: () => void;
}

function EmbeddedVideo({ id }: { id: string }) {
  const [isLoading, setLoading] = useState(true);
  return (
    <View style={styles.player}>
      <WebAddress
        url={getEmbedYoutubeLink(id)}
        referer={YOUTUBE_REFERER}
        onLoadEnd={() => setLoading(false)}
      />
      {isLoading && (
        <View style={styles.loading}>
          <Spinner />
        </View>
      )}
    </View>
  );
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
          <Button size={ButtonSize.LARGE} type="outline" accentColor={colors.gray.medium} title={AppStrings.product.CLOSE} onPress={onClose} testID="closeButton" />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  player: { height: PLAYER_HEIGHT, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  loading: { position: 'absolute', top: -10, width: '100%', height: PLAYER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  footer: { marginTop: ScreenSpacing.EXTRA_LARGE },
});
