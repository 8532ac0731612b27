import { EmbeddedVideoPopup } from './embedded-video-popup';
import { SpecialInfoVideoPopup } from './special-info-video-popup';
import { parseYoutubeVideoId } from './youtube';

interface VidePopupProps {
  url: string;
  isOpen: boolean;
  onClose: () => void;
  /** Called when the video is tapped. YouTube videos handle taps themselves. */
  onPress?: () => void;
}

export function VidePopup({ url, isOpen, onClose, onPress }: VidePopupProps) {
  const id = parseYoutubeVideoId(url);
  if (id) return <EmbeddedVideoPopup id={id} isOpen={isOpen} onClose={onClose} />;
  return <SpecialInfoVideoPopup repeat isPopUpOpen={isOpen} closePopUp={onClose} videoUrl={url} onVideoPress={onPress} />;
}
