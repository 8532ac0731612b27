import { useCallback, useRef, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import { EnvConfig } from '@/core/env-config';
import { Spinner } from '@/design-system';
import { WebPage } from '@/platform/web-page';
import type { PageMessage, WebPageHandle, WebPageProps } from '@/platform/web-page/types';

/** What the app's map views share: a shipped page that is driven by messages. */
export interface MapPageProps extends Pick<WebPageProps, 'onError' | 'onLoadStart' | 'onLoadEnd' | 'renderLoading'> {
  /** Reaches the page itself, for callers that draw on its map. */
  mapRef?: RefObject<WebPageHandle | null>;
  /** Told every message of the page, after the view has dealt with it. */
  onMessageReceived?: (message: PageMessage) => void;
  /** Told each time the page has been given its first message. */
  onInitialized?: () => void;
  /** Writes the messages to the console. */
  doDebug?: boolean;
}

export function useMapPage({ mapRef, doDebug = EnvConfig.IS_DEV_ENV }: Pick<MapPageProps, 'mapRef' | 'doDebug'>) {
  const ownRef = useRef<WebPageHandle>(null);
  const ref = mapRef ?? ownRef;

  const log = useCallback(
    (label: string, message: PageMessage) => {
      // oxlint-disable-next-line no-console -- what `doDebug` is for
      if (doDebug) console.log(label, JSON.stringify(message));
    },
    [doDebug],
  );
  /** `shown` is what the console may tell of the message. */
  const send = useCallback(
    (message: PageMessage, shown = message) => {
      log('sending:', shown);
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

export function MapPage({ renderLoading = renderSpinner, ...props }: WebPageProps) {
  return (
    <View style={StyleSheet.absoluteFill}>
      <WebPage renderLoading={renderLoading} {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { position: 'absolute', top: 32, bottom: 0, left: 0, right: 0, justifyContent: 'center' },
});
