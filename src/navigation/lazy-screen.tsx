import { useEffect, useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';

import { Spinner } from '@/design-system';
import { lazyComponent } from '@/design-system/lazy-component';

/** Delay before the spinner appears. Most screens load faster, so that a spinner would only flicker. */
const SPINNER_DELAY_MS = 300;

/** Browsers download a screen's code when it is first opened, which takes seconds on a slow connection. */
function ScreenLoading() {
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), SPINNER_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return isSlow ? (
    <View style={styles.screen}>
      <Spinner />
    </View>
  ) : null;
}

/** Loads a screen's code on first use. To start fast, the first bundle contains only the home screen and its skeleton. */
export const lazyScreen = <Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType =>
  lazyComponent(async () => (await load())[name] as ComponentType, <ScreenLoading />);

const styles = StyleSheet.create({ screen: { flex: 1, justifyContent: 'center' } });
