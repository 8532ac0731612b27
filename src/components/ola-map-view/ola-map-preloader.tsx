import { StyleSheet, View } from 'react-native';

import { isOlaMapProvider, useMapProviderConfig } from '@/features/location/map-provider-config';
import { HtmlWebView } from '@/platform/html-web-view';

import { olaPreloadPage } from './ola-map-page';

const ignoreMessage = () => undefined;

/** Loads the large Ola Maps script into the web view's cache before a map needs it. */
export function OlaMapPreloader() {
  const config = useMapProviderConfig();
  if (!isOlaMapProvider(config)) return null;
  return (
    <View style={styles.hidden} aria-hidden>
      <HtmlWebView html={olaPreloadPage} onMessage={ignoreMessage} prefersCache />
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
});
