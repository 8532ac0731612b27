import { useCallback, useRef, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import { EnvConfig } from '@/core/env-config';
import { Spinner } from '@/design-system';
import { HtmlWebView } from '@/platform/html-web-view';
import type { PageMessage, HtmlWebViewHandle, HtmlWebViewProps } from '@/platform/html-web-view/types';

/** Props that `LeafletView` and `OlaMapView` share. Both render a bundled web page and control it with messages. */
export interface MapPageProps extends Pick<HtmlWebViewProps, 'onError' | 'onLoadStart' | 'onLoadEnd' | 'renderLoading'> {
  /** Gives access to the web page, to call functions of its map. */
  mapRef?: RefObject<HtmlWebViewHandle | null>;
  /** Called with every message of the page, after the map view has handled it. */
  onMessageReceived?: (message: PageMessage) => void;
  /** Called when the page is ready to receive messages, and again if the page restarts. */
  onInitialized?: () => void;
  /** Logs the messages to the console. */
  doDebug?: boolean;
}

export function useMapPage({ mapRef, doDebug = EnvConfig.IS_DEV_ENV }: Pick<MapPageProps, 'mapRef' | 'doDebug'>) {
  const ownRef = useRef<HtmlWebViewHandle>(null);
  const ref = mapRef ?? ownRef;

  const log = useCallback(
    (label: string, message: PageMessage) => {
      // oxlint-disable-next-line no-console -- what `doDebug` is for
      if (doDebug) console.log(label, JSON.stringify(message));
    },
    [doDebug],
  );
  /** Sends `message` to the page. With `doDebug`, the console logs `loggedMessage` instead, so that it doesn't reveal an API key. */
  const send = useCallback(
    (message: PageMessage, loggedMessage = message) => {
      log('sending:', loggedMessage);
      ref.current?.call('window.postMessage', message, '*');
    },
    [log, ref],
  );

  return { ref, log, send };
}

const renderSpinner = () => (
  <View style={styles.loading}>
    <Spinner />
  </View>
);

export function MapPage({ renderLoading = renderSpinner, ...props }: HtmlWebViewProps) {
  return (
    <View style={StyleSheet.absoluteFill}>
      <HtmlWebView renderLoading={renderLoading} {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { position: 'absolute', top: 32, bottom: 0, left: 0, right: 0, justifyContent: 'center' },
});
