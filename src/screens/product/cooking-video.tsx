/*
 * Looks up the cooking video of a product and shows a link that opens it in a popup. Link and
 * popup appear together or not at all, depending on whether the lookup gives a video. The open
 * state is kept here: the link sets it and the popup's onClose clears it.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { EmbeddedVideoPopup } from '@/components/media-popup/embedded-video-popup';
import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCookingVideo } from '@/features/catalogue/cooking-videos';

/** Link to the cooking video of the product, if there is one. */
export function CookingVideo({ productId }: { productId: Id }) {
  const [isOpen, setOpen] = useState(false);
  // Undefined both when no entry is found and when the entry has no video link. Either way the
  // component renders nothing, so the product page needs no check of its own.
  const id = useCookingVideo({ productId })?.video_link;
  if (!id) return null;
  return (
    <>
      <Pressable accessibilityRole="button" hitSlop={12} onPress={() => setOpen(true)} style={styles.row} testID="showVideo">
        <Icon name="open-outline" size={18} color={colors.neutral.black} />
        <Text style={styles.text}>{AppStrings.product.WATCH_HOW_TO_COOK_VIDEO}</Text>
      </Pressable>
      <EmbeddedVideoPopup id={id} isOpen={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: ScreenSpacing.DEFAULT },
  text: { ...typography.body.default, textDecorationLine: 'underline' },
});
