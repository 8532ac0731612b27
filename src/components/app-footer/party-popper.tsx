import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { staticFile } from '@/core/static-files';
import { Image } from '@/design-system/image';
import { useLatestCallback } from '@/design-system/use-latest-callback';

const POPPER = { uri: staticFile('images/mobile/icons/party-popper.gif') };

interface PartyPopperProps {
  isOpen: boolean;
  /** In milliseconds. */
  duration: number;
  onClose: () => void;
}

/** Plays a confetti animation over the lower part of the screen. */
export function PartyPopper({ isOpen, duration, onClose }: PartyPopperProps) {
  const close = useLatestCallback(onClose);
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(close, duration);
    return () => clearTimeout(timer);
  }, [isOpen, duration, close]);
  if (!isOpen) return null;
  return (
    <View aria-hidden pointerEvents="none" style={styles.box} testID="partyPopper">
      <Image source={POPPER} contentFit="contain" style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { position: 'absolute', bottom: 0, width: '100%', aspectRatio: 1, zIndex: 1 } });
