import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BorderRadius, Spinner } from '@/design-system';
import { WebAddress } from '@/platform/web-address';

import { YOUTUBE_REFERER, getEmbedYoutubeLink } from './youtube';

const PLAYER_HEIGHT = 200;

/** A video of the web in its own player. */
export function EmbeddedVideo({ id }: { id: string }) {
  const [isLoading, setLoading] = useState(true);
  return (
    <View style={styles.player}>
      <WebAddress url={getEmbedYoutubeLink(id)} referer={YOUTUBE_REFERER} onLoadEnd={() => setLoading(false)} />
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
