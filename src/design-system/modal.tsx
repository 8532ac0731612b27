import { useContext, useEffect, useState } from 'react';
import { Modal as PlatformModal, Platform, type ModalProps as PlatformModalProps } from 'react-native';

import { onBackPress } from '@/platform/back-press';

import { OverWindow, PopupLayers } from './popup-layers';
import { ToastHost } from './toast-host';
import { useLatestCallback } from './use-latest-callback';
import { WindowContext, useIsPageInFront, useWindow } from './windows';

export type ModalProps = Omit<PlatformModalProps, 'onShow'>;

// A browser reports the window only after its opening animation, which would run empty.
const drawsAtOnce = Platform.OS === 'web';
/** Longer than a window takes to appear or to go. */
const SHOWING_MS = 700;

let areGone = Promise.resolve();

/** Whoever opens a page of the phone's own waits for this: iPhones refuse those beside a window, too. */
export const untilWindowsAreGone = (): Promise<void> => areGone;

function useLeave(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen || Platform.OS !== 'ios') return undefined;
    return () => {
      areGone = new Promise((resolve) => setTimeout(resolve, SHOWING_MS));
    };
  }, [isOpen]);
}

/** iPhones refuse a window, without a word, while another one is still there or fading out: it asks again. */
function useAttempt(isWaiting: boolean): number {
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setInterval(() => setAttempt((count) => count + 1), SHOWING_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
  return attempt;
}

/** In a browser the way back belongs to the window on top, as it does on phones. */
function useBackInBrowser(isOpen: boolean, onBack: ModalProps['onRequestClose']): void {
  const goBack = useLatestCallback(() => {
    onBack?.({} as Parameters<NonNullable<typeof onBack>>[0]);
    return true;
  });
  useEffect(() => (drawsAtOnce && isOpen ? onBackPress(goBack) : undefined), [isOpen, goBack]);
}

/** A window over the page that it stands in: it goes with that page, and comes back with it. */
export function Modal({ children, transparent, visible = true, animationType, onRequestClose, ...props }: ModalProps) {
  const isOverWindow = useContext(OverWindow);
  const isOpen = useIsPageInFront() || isOverWindow ? visible : false;
  const [isFilled, setFilled] = useState(drawsAtOnce);
  const [isThere, setThere] = useState(drawsAtOnce);
  if (!isOpen && isThere && !drawsAtOnce) setThere(false);
  // A slow phone of another make would only begin anew.
  const attempt = useAttempt(Platform.OS === 'ios' && isOpen && !isThere);
  const id = useWindow(isOpen && isThere);
  useLeave(isOpen);
  useBackInBrowser(isOpen, onRequestClose);
  return (
    <PlatformModal
      key={attempt}
      {...props}
      // An iPhone takes no window back that is still appearing: it would lie over the app, empty, for good. So none takes its time.
      animationType={Platform.OS === 'ios' && isOpen && !isThere ? 'none' : animationType}
      onRequestClose={drawsAtOnce ? undefined : onRequestClose}
      visible={isOpen}
      transparent={transparent}
      statusBarTranslucent={Boolean(transparent)}
      onShow={() => {
        setThere(true);
        setFilled(true);
      }}
    >
      {isFilled && (
        <WindowContext value={id}>
          <OverWindow value>
            {children}
            {/* The app's own hosts lie under this window. */}
            <PopupLayers />
            <ToastHost />
          </OverWindow>
        </WindowContext>
      )}
    </PlatformModal>
  );
}
