import { useCallback, useState, type ReactElement } from 'react';
import { View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import type { BannerItem } from '@/core/records/banner';
import { colors } from '@/design-system';
import { Modal } from '@/design-system/modal';
import { useSetStatusBarColor } from '@/design-system/status-bar-color';

import { withScheme } from '../banner/banner-target';
import { useBannerClick } from '../banner/use-banner-click';
import { ImagePopup } from '../media-popup/image-popup';
import { VidePopup } from '../media-popup/video-popup';
import { STORY_MS, Stories } from '../stories/stories';

type Overlay =
  | { kind: 'stories'; banner: BannerItem }
  | { kind: 'image' | 'video'; banner: BannerItem; address: string; opensTarget: boolean };

/** Returns the stories, image or video that a banner opens on top of the screen, or null if it has none of them. */
function getOverlay(banner: BannerItem): Overlay | null {
  if (banner.stories?.items?.length) return { kind: 'stories', banner };
  const image = banner.popup?.img;
  if (image) return { kind: image.endsWith('.mp4') ? 'video' : 'image', banner, address: image, opensTarget: true };
  const page = banner.target_url ? withScheme(banner.target_url) : '';
  return page.includes('youtube.com') ? { kind: 'video', banner, address: page, opensTarget: false } : null;
}

/** Returns the tap handler for the banners of a screen, and the overlay that they open. The screen has to render `overlay`. */
export function useBannerOverlay(pageColor: string = colors.accent.primary): {
  onBannerPress: (banner: BannerItem, position: number) => void;
  overlay: ReactElement | null;
} {
  const openTarget = useBannerClick();
  const { setCustomStatusBarColor } = useSetStatusBarColor();
  const [overlay, setOverlay] = useState<Overlay | null>(null);

  const onBannerPress = useCallback(
    (banner: BannerItem, position: number) => {
      if (banner.statusbar_color) setCustomStatusBarColor(banner.statusbar_color);
      FirebaseAnalytics.trackBanner({ banner, sortOrder: position });
      AdjustAnalytics.trackBannerClick(banner, position);
      const opened = getOverlay(banner);
      if (opened) setOverlay(opened);
      else openTarget(banner);
    },
    [openTarget, setCustomStatusBarColor],
  );

  const close = () => {
    setOverlay(null);
    setCustomStatusBarColor(pageColor);
  };
  return { onBannerPress, overlay: overlay && <BannerOverlay overlay={overlay} onClose={close} openTarget={openTarget} /> };
}

interface BannerOverlayProps {
  overlay: Overlay;
  onClose: () => void;
  openTarget: (banner: BannerItem) => void;
}

function BannerOverlay({ overlay, onClose, openTarget }: BannerOverlayProps) {
  const { banner } = overlay;
  if (overlay.kind === 'stories') {
    return (
      <Modal visible animationType="slide" onRequestClose={onClose}>
        <Stories stories={banner.stories?.items} duration={banner.stories?.duration || STORY_MS} onClose={onClose} />
      </Modal>
    );
  }
  const closeAndOpenTarget = () => {
    onClose();
    openTarget(banner);
  };
  const press = overlay.opensTarget ? closeAndOpenTarget : undefined;
  return overlay.kind === 'video' ? (
    <View testID="videoPopup">
      <VidePopup isOpen url={overlay.address} onClose={onClose} onPress={press} />
    </View>
  ) : (
    <ImagePopup
      isOpen
      enableEasyClose
      uri={overlay.address}
      isFullScreen={Boolean(banner.popup?.full_image)}
      onClose={onClose}
      onPress={press}
      testID="imagePopup"
    />
  );
}
