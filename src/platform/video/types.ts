import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoProps {
  uri: string;
  isPaused?: boolean;
  repeat?: boolean;
  style?: StyleProp<ViewStyle>;
  /** `duration` is in seconds, `aspectRatio` is width divided by height. */
  onLoad?: (video: { duration: number; aspectRatio: number }) => void;
  onBuffer?: (isBuffering: boolean) => void;
  /** The playing position, in seconds. */
  onProgress?: (position: number) => void;
  onEnd?: () => void;
  onError?: () => void;
}
