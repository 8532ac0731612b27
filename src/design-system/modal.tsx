import { useEffect, useState } from 'react';
import { Modal as PlatformModal, Platform, type ModalProps as PlatformModalProps } from 'react-native';

export type ModalProps = Omit<PlatformModalProps, 'onShow'>;

// A browser reports the window only after its opening animation, which would run empty.
const drawsAtOnce = Platform.OS === 'web';
/** Longer than a window takes to appear or to go. */
const SHOWING_MS = 700;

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

export function Modal({ children, transparent, visible = true, ...props }: ModalProps) {
  const [isFilled, setFilled] = useState(drawsAtOnce);
  const [isThere, setThere] = useState(drawsAtOnce);
  if (!visible && isThere && !drawsAtOnce) setThere(false);
  const attempt = useAttempt(visible && !isThere);
  return (
    <PlatformModal
      key={attempt}
      {...props}
      visible={visible}
      transparent={transparent}
      statusBarTranslucent={Boolean(transparent)}
      onShow={() => {
        setThere(true);
        setFilled(true);
      }}
    >
      {isFilled ? children : null}
    </PlatformModal>
  );
}
