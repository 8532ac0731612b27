import { useIsFocused } from '@react-navigation/native';
import { Component, type ReactNode } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';

import { useScrollRestoration } from './use-scroll-restoration';

interface Props {
  children: ReactNode;
}

/** Matches Metro's errors for a screen's script that could not be loaded, or for a response that isn't this script. */
const MISSING_SCRIPT = /AsyncRequireError|unknown module/;

/** Reloads the page if it is older than the latest build. The server may no longer have the scripts that an old page requests. */
async function reloadOutdatedPage(): Promise<void> {
  // Don't reload a page that is up to date: the customer would lose all forms and the steps of the checkout.
  const [, isOutdated] = await to(overTheAirUpdates.isOutdated());
  if (isOutdated) await overTheAirUpdates.restart();
}

/** If a screen can't be loaded or rendered, shows an error with a retry button in its place. */
class ScreenBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  private missingScripts = 0;

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    logSentry({ message: `SCREEN :: ${error.message}`, level: 'error' });
    // Reload the page only after the second failure, when the customer has tapped the retry button. Otherwise, a page that requests
    // a missing script at every start could reload forever.
    if (MISSING_SCRIPT.test(String(error)) && this.missingScripts++) void reloadOutdatedPage();
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <HomeErrorScreen title="" onRetry={() => this.setState({ hasFailed: false })} />;
  }
}

/** Wraps a screen in an error boundary. On the web, also hides the screen while it isn't focused. */
function ScreenFrame({ children }: Props) {
  const isFocused = useIsFocused();
  const frame = useScrollRestoration(isFocused);
  const screen = <ScreenBoundary>{children}</ScreenBoundary>;
  if (Platform.OS !== 'web') return screen;
  // On the web, the other home tabs stay rendered behind the current one, and the Tab key would reach their buttons.
  return (
    <View ref={frame} style={[styles.screen, !isFocused && (styles.covered as ViewStyle)]}>
      {screen}
    </View>
  );
}

/** The value for `screenLayout`. React Navigation calls it as a plain function, so the hooks are in a component of their own. */
export const inScreenFrame = ({ children }: Props) => <ScreenFrame>{children}</ScreenFrame>;

const styles = StyleSheet.create({ screen: { flex: 1 }, covered: { visibility: 'hidden' } as object });
