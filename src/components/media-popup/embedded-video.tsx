import { StyleSheet, View } from 'react-native';

import { BorderRadius, Spinner } from '@/design-system';
import { UrlWebView } from '@/platform/url-web-view';

import { YOUTUBE_REFERER, getEmbedYoutubeLink } from './youtube';

const PLAYER_HEIGHT = 200;

interface EmbeddedVideoProps {
  id: string;
  /** True until the first load ends. The parent keeps this state, so that no spinner shows when the video is opened again. */
  isLoading: boolean;
  onLoadEnd: () => void;
}

/** YouTube video in its embedded player. */
export function EmbeddedVideo({ id, isLoading, onLoadEnd }: EmbeddedVideoProps) {
  return (
    <View style={styles.player}>
      <UrlWebView url={getEmbedYoutubeLink(id)} referer={YOUTUBE_REFERER} onLoadEnd={onLoadEnd} />
      {isLoading && (
        <View style={styles.loading}>
          <Spinner />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  player: { height: PLAYER_HEIGHT, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  loading: { position: 'absolute', top: -10, width: '100%', height: PLAYER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
