import { useContext, useEffect, useState } from 'react';
import { Modal as PlatformModal, Platform, type ModalProps as PlatformModalProps } from 'react-native';

import { onBackPress } from '@/platform/back-press';

import { OverModalContext, PopupLayers } from './popup-layers';
import { ToastHost } from './toast-host';
import { useLatestCallback } from './use-latest-callback';
import { ModalContext, useIsScreenFocused, useRegisterModal } from './open-modals';

export type ModalProps = Omit<PlatformModalProps, 'onShow'>;

// On the web, `onShow` is called after the opening animation, and the modal would be empty until then.
const rendersAtOnce = Platform.OS === 'web';
/** The longest time that a modal on iOS takes to open or close, in milliseconds. */
const ANIMATION_MS = 700;

let closing = Promise.resolve();

/**
 * On iOS, resolves when the closing modal has disappeared. Wait for this before opening a system screen, because iOS can't show
 * one while a modal is closing. Call this after the modal has re-rendered, not in the handler that closes it.
 */
export const untilModalsAreClosed = (): Promise<void> => closing;

function useTrackClosing(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen || Platform.OS !== 'ios') return undefined;
    return () => {
      closing = new Promise((resolve) => setTimeout(resolve, ANIMATION_MS));
    };
  }, [isOpen]);
}

/**
 * Returns a key that changes until the modal has opened. iOS may silently ignore a modal while another one is open or
 * still closing, so the modal has to be mounted again.
 */
function useRetryKey(isWaiting: boolean): number {
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setInterval(() => setAttempt((count) => count + 1), ANIMATION_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
  return attempt;
}

/** On the web, calls `onRequestClose` on back navigation, as React Native does on Android. */
function useBackInBrowser(isOpen: boolean, onBack: ModalProps['onRequestClose']): void {
  const goBack = useLatestCallback(() => {
    onBack?.({} as Parameters<NonNullable<typeof onBack>>[0]);
    return true;
  });
  useEffect(() => (rendersAtOnce && isOpen ? onBackPress(goBack) : undefined), [isOpen, goBack]);
}

/**
 * A modal over the screen that renders it. The modal hides when the customer leaves that screen, and reappears when they
 * return. Inside `OverModalContext`, the modal stays visible, unless React Navigation freezes or detaches the screen.
 */
export function Modal({ children, transparent, visible = true, animationType, onRequestClose, ...props }: ModalProps) {
  const isOverModal = useContext(OverModalContext);
  const isOpen = useIsScreenFocused() || isOverModal ? visible : false;
  const [hasContent, setHasContent] = useState(rendersAtOnce);
  const [isShown, setShown] = useState(rendersAtOnce);
  if (!isOpen && isShown && !rendersAtOnce) setShown(false);
  // Only on iOS. On a slow Android device, a new key would interrupt a modal that is still opening.
  const attempt = useRetryKey(Platform.OS === 'ios' && isOpen && !isShown);
  const id = useRegisterModal(isOpen && isShown);
  useTrackClosing(isOpen);
  useBackInBrowser(isOpen, onRequestClose);
  return (
    <PlatformModal
      key={attempt}
      {...props}
      // No opening animation on iOS: a modal that is closed during this animation would stay over the app forever, empty.
      animationType={Platform.OS === 'ios' && isOpen && !isShown ? 'none' : animationType}
      onRequestClose={rendersAtOnce ? undefined : onRequestClose}
      visible={isOpen}
      transparent={transparent}
      statusBarTranslucent={Boolean(transparent)}
      onShow={() => {
        setShown(true);
        setHasContent(true);
      }}
    >
      {hasContent && (
        <ModalContext value={id}>
          <OverModalContext value>
            {children}
            {/* Rendered here again, because this modal covers the popups and toasts of the app. */}
            <PopupLayers />
            <ToastHost />
          </OverModalContext>
        </ModalContext>
      )}
    </PlatformModal>
  );
}
