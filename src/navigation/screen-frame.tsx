import { useIsFocused } from '@react-navigation/native';
import { Component, type ReactNode } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';

import { useKeptPlaces } from './kept-places';

interface Props {
  children: ReactNode;
}

/** What the bundler throws where a page's script has not come. */
interface MissingScript extends Error {
  request?: string;
}

/** A tab that was opened before the latest build asks for scripts that are gone: only a new page names those of now. */
async function loadPageAnewIfOld({ request = '' }: MissingScript): Promise<void> {
  // No other loss is worth what a new page would forget: the forms, and the way through the checkout.
  const [, answer] = await to(fetch(request));
  if (answer?.status === 404) await overTheAirUpdates.restart();
}

/** A screen that cannot be loaded or drawn says so in its own place, and can be tried again. */
class ScreenBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  private missingScripts = 0;

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    logSentry({ message: `SCREEN :: ${error.message}`, level: 'error' });
    // Not at the first: a page that asks for it at once would be loaded anew for ever.
    if (error.name === 'AsyncRequireError' && this.missingScripts++) void loadPageAnewIfOld(error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <HomeErrorScreen title="" onRetry={() => this.setState({ hasFailed: false })} />;
  }
}

/** What every screen stands in. */
function ScreenFrame({ children }: Props) {
  const isFocused = useIsFocused();
  const frame = useKeptPlaces(isFocused);
  const screen = <ScreenBoundary>{children}</ScreenBoundary>;
  if (Platform.OS !== 'web') return screen;
  // A browser only stacks the screens: without this the keyboard would walk through those below.
  return (
    <View ref={frame} style={[styles.screen, !isFocused && (styles.covered as ViewStyle)]}>
      {screen}
    </View>
  );
}

/** For `screenLayout`, which is called as a function: hooks have no place in it. */
export const inScreenFrame = ({ children }: Props) => <ScreenFrame>{children}</ScreenFrame>;

const styles = StyleSheet.create({ screen: { flex: 1 }, covered: { visibility: 'hidden' } as object });
