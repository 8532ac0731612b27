/*
 * Shows a full-screen sequence of images and videos with a progress bar, and closes itself after
 * the last one. `useStoryPlayer` holds the whole state: the index, the loading and pause flags,
 * and the duration. `Story` renders the current item and reports its media events to the player,
 * which decides when to advance. `Stories` places the spinner, the progress bar and the tap areas
 * around it, and the same player drives them.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppStrings } from '@/core/app-strings';
import type { BannerItem } from '@/core/records/banner';
import { BorderRadius, Icon, IconSizes, ScreenSpacing, Spinner, colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { Video } from '@/platform/video';

import { useBannerClick } from '../banner/use-banner-click';
import { SerialProgressBar } from './serial-progress-bar';
import { useStoryPlayer } from './use-story-player';

export const STORY_MS = 6000;

interface StoriesProps {
  stories: readonly BannerItem[] | null | undefined;
  /** How long an image shows, in milliseconds. */
  duration?: number;
  /**
   * Called by the close button, by advancing past the last story, and by a tap on the story
   * itself.
   */
  onClose: () => void;
}

type Player = ReturnType<typeof useStoryPlayer>;

/**
 * Connects the media events to the player. A video has no timer and advances when it ends. A
 * failed video advances as well, so it can't block the stories after it. Video times are in
 * seconds here, and the player converts them: 12.5 becomes 12500 ms.
 */
function Story({ player }: { player: Player }) {
  const { top } = useSafeAreaInsets();
  const source = { uri: player.story?.img };
  if (player.isVideo) {
    return (
      <Video
        uri={source.uri ?? ''}
        isPaused={player.isPaused}
        style={styles.fill}
        onLoad={(video) => player.startVideo(video.duration)}
        onBuffer={player.setLoading}
        onProgress={player.setPosition}
        onEnd={player.showNext}
        onError={player.showNext}
      />
    );
  }
  // The blurred copy fills the area that `contain` leaves free around the sharp image. The story
  // starts below the safe area, so a negative `top` pulls the copy up behind it: with an inset of
  // 44, it starts at -44, the upper edge of the screen. Only the sharp image reports loading,
  // because its load starts the timer.
  return (
    <>
      <Image source={source} blurRadius={20} contentFit="cover" style={[styles.fill, styles.behind, { top: -top }]} />
      <Image
        source={source}
        contentFit="contain"
        style={styles.image}
        onLoadStart={() => player.setLoading(true)}
        onLoadEnd={() => player.setLoading(false)}
      />
    </>
  );
}

/** Plays stories one after the other. A tap in the middle opens the target of the story. A tap at a side changes the story. */
export function Stories({ stories, duration = STORY_MS, onClose }: StoriesProps) {
  const { top } = useSafeAreaInsets();
  const openTarget = useBannerClick();
  // Runs before the early return, because hooks have to run in each render. With an empty list,
  // index 0 already counts as the last story (0 >= -1), so advancing calls `onClose`.
  const player = useStoryPlayer(stories ?? [], duration, onClose);
  const { story } = player;
  if (!story || !stories) return null;

  // Later siblings lie above earlier ones. The side zones therefore take taps before the story
  // does, and the close button comes last so that the right zone doesn't cover it.
  // `key={player.index}` mounts a new `Story` for each index, so no media element is reused, even
  // if two neighbouring stories have the same link.
  return (
    <View style={styles.screen}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={story.name || story.caption || `${player.index + 1} / ${stories.length}`}
        onPress={() => {
          // Closes before it opens the target. If `onClose` goes back one screen, the reverse
          // order would leave the target instead of the stories.
          onClose();
          openTarget(story);
        }}
        style={[styles.story, { marginTop: top }]}
        testID="story"
      >
        <Story key={player.index} player={player} />
        {player.isLoading && (
          <View style={[styles.fill, styles.centre]}>
            <Spinner />
          </View>
        )}
      </Pressable>
      <View style={[styles.progress, { top }]}>
        <SerialProgressBar duration={player.duration} numberOfStories={stories.length} currentIndex={player.index} />
      </View>
      <Pressable onPress={player.showPrevious} style={[styles.zone, { left: 0 }]} testID="playPreviousStory" />
      <Pressable onPress={player.showNext} style={[styles.zone, { right: 0 }]} testID="playNextStory" />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={AppStrings.product.CLOSE}
        hitSlop={8}
        onPress={onClose}
        style={[styles.close, { top: top + ScreenSpacing.LARGE }]}
        testID="closeIcon"
      >
        <Icon name="close-outline" size={IconSizes.LARGE} color={colors.neutral.white} />
      </Pressable>
    </View>
  );
}

/**
 * Each `zone` takes 20% of the width, which leaves the middle 60% for the tap that opens the
 * target.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.neutral.black },
  story: { flex: 1, justifyContent: 'center' },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  behind: { opacity: 0.5 },
  centre: { alignItems: 'center', justifyContent: 'center' },
  image: { width: '100%', height: '94%', borderRadius: BorderRadius.SMALL },
  zone: { position: 'absolute', top: 0, bottom: 0, width: '20%' },
  progress: { position: 'absolute', left: 0, right: 0 },
  close: { position: 'absolute', right: ScreenSpacing.DEFAULT, borderRadius: 50, backgroundColor: colors.overlay.grey },
});
