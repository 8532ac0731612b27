import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BorderRadius, IconSizes, ScreenSpacing, colors } from '@/design-system';
import { useLoader } from '@/design-system/loader';
import { Modal } from '@/design-system/modal';
import { windowSize } from '@/design-system/window-size';
import { useIsScreenFocused } from '@/design-system/open-modals';
import { Video } from '@/platform/video';

import { NavigationTransparentButton } from '../navigation-transparent-button';
import { SerialProgressBar } from '../stories/serial-progress-bar';

/** Milliseconds after which the close button appears although the video is still loading. */
const MAX_WAIT_MS = 10_000;

interface SpecialInfoVideoPopupProps {
  isPopUpOpen: boolean;
  closePopUp: () => void;
  videoUrl: string;
  repeat?: boolean;
  onVideoPress?: () => void;
}

function OpenVideoPopup({ closePopUp, videoUrl, repeat = false, onVideoPress }: SpecialInfoVideoPopupProps) {
  const { showLoader, hideLoader } = useLoader();
  const [video, setVideo] = useState<{ duration: number; aspectRatio: number }>();
  const [hasFailed, setFailed] = useState(false);
  const [isLate, setLate] = useState(false);
  const [isBuffering, setBuffering] = useState(false);
  const [playCount, setPlayCount] = useState(0);

  const isWaiting = !video && !hasFailed && !isLate;
  useEffect(() => {
    if (!isWaiting) return undefined;
    showLoader();
    const timer = setTimeout(() => setLate(true), MAX_WAIT_MS);
    return () => {
      clearTimeout(timer);
      hideLoader();
    };
  }, [isWaiting, showLoader, hideLoader]);

  return (
    <Modal visible transparent animationType="none" onRequestClose={closePopUp}>
      {!isWaiting && <View style={styles.backdrop} />}
      <View style={styles.content}>
        {!isWaiting && (
          <View style={styles.close}>
            <NavigationTransparentButton iconName="close" iconSize={IconSizes.LARGE} onPress={closePopUp} testID="closeVideo" />
          </View>
        )}
        {!hasFailed && (
          <Pressable
            disabled={!onVideoPress}
            accessibilityRole={onVideoPress ? 'button' : undefined}
            onPress={onVideoPress}
            style={styles.shrinking}
            testID="popupVideo"
          >
            <Video
              uri={videoUrl}
              repeat={repeat}
              style={[styles.video, { aspectRatio: video?.aspectRatio ?? 1 }]}
              onLoad={setVideo}
              onBuffer={setBuffering}
              onEnd={repeat ? () => setPlayCount((count) => count + 1) : undefined}
              onError={() => setFailed(true)}
            />
          </Pressable>
        )}
        {video && (
          <SerialProgressBar
            // Restarts the progress bar each time the video repeats.
            key={playCount}
            duration={isBuffering ? undefined : video.duration * 1000}
            numberOfStories={1}
            width={windowSize.width - 2 * ScreenSpacing.DEFAULT - 8}
          />
        )}
      </View>
    </Modal>
  );
}

/** Popup with a video. It unmounts while another screen is focused, because its loader would cover that screen. */
export function SpecialInfoVideoPopup(props: SpecialInfoVideoPopupProps) {
  const isScreenFocused = useIsScreenFocused();
  return props.isPopUpOpen && isScreenFocused ? <OpenVideoPopup {...props} /> : null;
}

const styles = StyleSheet.create({
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, height: windowSize.height, backgroundColor: colors.overlay.caption },
  content: { flex: 1, padding: ScreenSpacing.DEFAULT, justifyContent: 'center' },
  close: { alignItems: 'flex-end' },
  // The video shrinks in a low window, so that the close button stays visible.
  shrinking: { flexShrink: 1 },
  video: { flexShrink: 1, width: '100%', borderRadius: BorderRadius.EXTRA_LARGE, overflow: 'hidden' },
});
