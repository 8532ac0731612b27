import { useState } from 'react';
import { Modal as PlatformModal, Platform, type ModalProps as PlatformModalProps } from 'react-native';

export type ModalProps = Omit<PlatformModalProps, 'onShow'>;

// A browser reports the window only after its opening animation, which would run empty.
const drawsAtOnce = Platform.OS === 'web';

export function Modal({ children, transparent, ...props }: ModalProps) {
  const [isShown, setShown] = useState(drawsAtOnce);
  return (
    <PlatformModal
      {...props}
      transparent={transparent}
      statusBarTranslucent={Boolean(transparent)}
      onShow={() => setShown(true)}
    >
      {isShown ? children : null}
    </PlatformModal>
  );
}
