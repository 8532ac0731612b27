import { useEffect, useMemo, useState } from 'react';

import { ImagePopup } from '@/components/media-popup/image-popup';
import { SpecialInfoVideoPopup } from '@/components/media-popup/special-info-video-popup';
import { AppStrings } from '@/core/app-strings';
import type { SpecialInfo as SpecialInfoRecord } from '@/core/records/app-init';
import { to } from '@/core/result';
import { getShownPromotionIds, setShownPromotionOrderId } from '@/core/storage';
import { isVideoLink } from '@/core/texts';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { InfoPopup } from '@/design-system/info-popup';
import { OverModalContext } from '@/design-system/popup-layers';
import { links } from '@/platform/links';
import { useClearSpecialInfo, useSpecialInfo } from '@/state/special-info';

type Kind = keyof SpecialInfoRecord;
interface PopupProps<Announcement extends Kind> {
  config: NonNullable<SpecialInfoRecord[Announcement]>;
  isPopUpOpen: boolean;
  closePopUp: () => void;
}

const OK = 'Ok';

function SpecialInfoMessagePopup({ config, isPopUpOpen, closePopUp }: PopupProps<'message'>) {
  const { title, message, button_texts: buttons } = config;
  return <InfoPopup visible={isPopUpOpen} title={title} body={message} okText={buttons?.oktext || OK} closePopup={closePopUp} />;
}

function SpecialInfoPromotionPopup({ config, isPopUpOpen, closePopUp }: PopupProps<'promotion'>) {
  const { id, show_once: isOnce, title, content, oktext, img, full_image: isFullScreen } = config;
  // Memoised, because the effect below marks the promotion as shown while it is still open.
  const wasShown = useMemo(() => Boolean(config.id) && getShownPromotionIds().includes(String(config.id)), [config]);
  const isShown = isPopUpOpen && !wasShown;
  useEffect(() => {
    if (isShown && isOnce && id) setShownPromotionOrderId(id);
  }, [isShown, isOnce, id]);

  if (isVideoLink(img)) return <SpecialInfoVideoPopup isPopUpOpen={isShown} closePopUp={closePopUp} videoUrl={img ?? ''} />;
  if (img) return <ImagePopup isOpen={isShown} uri={img} isFullScreen={Boolean(isFullScreen)} onClose={closePopUp} />;
  return <InfoPopup visible={isShown} title={title} body={content} okText={oktext || OK} closePopup={closePopUp} />;
}

const isForced = (update: SpecialInfoRecord['update']) => Boolean(update?.mandatory && update.play_store_update);

function SpecialInfoUpdatePopup({ config, isPopUpOpen, closePopUp }: PopupProps<'update'>) {
  const { title, message, update_url: address, mandatory, button_texts: buttons } = config;
  const okText = buttons?.update_now || AppStrings.specialInfo.UPDATE;
  // Don't call canOpenURL() first: on Android it can return false even if the app store is installed.
  const update = () => void (address && to(links.openExternally(address)));
  if (isForced(config)) {
    return (
      <OverModalContext value>
        <InfoPopup visible title={title} body={message} okText={okText} closePopup={(isBackdrop) => !isBackdrop && update()} />
      </OverModalContext>
    );
  }
  if (mandatory) return null;
  return (
    <ConfirmationPopup
      visible={isPopUpOpen}
      title={title}
      message={message}
      okText={okText}
      cancelText={buttons?.update_later || AppStrings.specialInfo.LATER}
      onOkPress={update}
      onClose={closePopUp}
    />
  );
}

const isFilled = (announcement: object | undefined) => Object.keys(announcement ?? {}).length > 0;

/**
 * Shows one announcement from the server on the home screen. A forced update also shows after another announcement was closed,
 * and over other screens. In native apps, it doesn't show over the other tabs, because the home tab is frozen then.
 */
export function SpecialInfo({ isInFront }: { isInFront: boolean }) {
  const { message, promotion, update } = useSpecialInfo() ?? {};
  const clear = useClearSpecialInfo();
  const [isOpen, setOpen] = useState(true);
  const closePopUp = () => {
    setOpen(false);
    clear();
  };
  const props = { isPopUpOpen: isOpen && isInFront, closePopUp };
  // After the customer has closed an announcement, show only a forced update. The next server response
  // contains the closed announcement again, which would take precedence over the update.
  if (!isOpen && update && isForced(update)) return <SpecialInfoUpdatePopup config={update} {...props} />;
  if (message && isFilled(message)) return <SpecialInfoMessagePopup config={message} {...props} />;
  if (promotion && isFilled(promotion)) return <SpecialInfoPromotionPopup config={promotion} {...props} />;
  if (update && isFilled(update)) {
    return <SpecialInfoUpdatePopup config={update} {...props} />;
  }
  return null;
}
