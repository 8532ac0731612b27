import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Stories } from '@/components/stories/stories';
import { colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { Modal } from '@/design-system/modal';
import { useLogo, useStoriesConfig } from '@/state/app-init';
import { useStories } from '@/state/banners';

/** Button that opens the stories. */
export function StoriesAvatar({ borderColor }: { borderColor: string }) {
  const logo = useLogo();
  const stories = useStories();
  const { active, duration } = useStoriesConfig();
  // Keep playing the same list, even if the stories are refetched.
  const [opened, setOpened] = useState<typeof stories>(null);
  if (!stories?.length || !active) return null;
  const close = () => setOpened(null);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Stories"
        hitSlop={4}
        onPress={() => setOpened(stories)}
        style={[styles.avatar, { borderColor }]}
        testID="setStoriesOpen"
      >
        <Image source={{ uri: logo }} contentFit="contain" style={styles.logo} />
      </Pressable>
      {opened && (
        <Modal visible animationType="slide" onRequestClose={close}>
          <Stories stories={opened} duration={duration} onClose={close} />
        </Modal>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  avatar: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 20,
    backgroundColor: colors.neutral.white,
  },
  logo: { width: 28, height: 28 },
});
