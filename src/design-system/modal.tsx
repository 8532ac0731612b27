import { useContext, useEffect, useState } from 'react';
import { Modal as PlatformModal, Platform, type ModalProps as PlatformModalProps } from 'react-native';

import { onBackPress } from '@/platform/back-press';

import { OverWindow, PopupLayers } from './popup-layers';
import { ToastHost } from './toast-host';
import { useLatestCallback } from './use-latest-callback';
import { WindowContext, useIsPageInFront, useWindow } from './windows';

export type ModalProps = Omit<PlatformModalProps, 'onShow'>;

// On the web, `onShow` is called after the opening animation, and the modal would be empty until then.
const drawsAtOnce = Platform.OS === 'web';
/** Longer than a native modal takes to open or close. */
const SHOWING_MS = 700;

let areGone = Promise.resolve();

/**
 * Resolves when a modal that was just closed has disappeared. Wait for this before opening a system screen: iOS refuses to
 * show one while a modal is still closing.
 */
export const untilWindowsAreGone = (): Promise<void> => areGone;

function useLeave(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen || Platform.OS !== 'ios') return undefined;
    return () => {
      areGone = new Promise((resolve) => setTimeout(resolve, SHOWING_MS));
    };
  }, [isOpen]);
}

/**
 * Returns a key that changes until the modal has opened. iOS silently ignores a modal while another one is open or still
 * closing, so it has to be mounted again.
 */
function useAttempt(isWaiting: boolean): number {
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setInterval(() => setAttempt((count) => count + 1), SHOWING_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
  return attempt;
}

/** On the web, makes back navigation close the top modal, as it does on native. */
function useBackInBrowser(isOpen: boolean, onBack: ModalProps['onRequestClose']): void {
  const goBack = useLatestCallback(() => {
    onBack?.({} as Parameters<NonNullable<typeof onBack>>[0]);
    return true;
  });
  useEffect(() => (drawsAtOnce && isOpen ? onBackPress(goBack) : undefined), [isOpen, goBack]);
}

/** A modal over the screen that renders it. It hides when the customer leaves that screen, and reappears when they return. */
export function Modal({ children, transparent, visible = true, animationType, onRequestClose, ...props }: ModalProps) {
  const isOverWindow = useContext(OverWindow);
  const isOpen = useIsPageInFront() || isOverWindow ? visible : false;
  const [isFilled, setFilled] = useState(drawsAtOnce);
  const [isThere, setThere] = useState(drawsAtOnce);
  if (!isOpen && isThere && !drawsAtOnce) setThere(false);
  // Only on iOS: elsewhere a slow device would just start opening the modal again.
  const attempt = useAttempt(Platform.OS === 'ios' && isOpen && !isThere);
  const id = useWindow(isOpen && isThere);
  useLeave(isOpen);
  useBackInBrowser(isOpen, onRequestClose);
  return (
    <PlatformModal
      key={attempt}
      {...props}
      // iOS can't close a modal that is still opening: it would cover the app forever, empty. So open it without animation.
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
            {/* This modal covers the app's own popups and toasts. */}
            <PopupLayers />
            <ToastHost />
          </OverWindow>
        </WindowContext>
      )}
    </PlatformModal>
  );
}
