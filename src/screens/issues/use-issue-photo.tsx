import { useState, type ReactNode } from 'react';

import { openSystemSettings } from '@/components/location-prompts/open-system-settings';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { InfoPopup } from '@/design-system/info-popup';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { uploadIssuePhoto } from '@/features/orders/issue-photo';
import { camera } from '@/platform/camera';

const texts = AppStrings.orderIssue;

/**
 * Returns a function that takes a photo and uploads it. The function resolves to the URL, or to an empty string if the customer
 * took no photo or the upload failed. The screen has to render `popup`.
 */
export function useIssuePhoto(order: { hash: string; orderId: string }): { takePhoto: () => Promise<string>; popup: ReactNode } {
  const [isBlocked, setBlocked] = useState(false);

  async function takePhoto(): Promise<string> {
    const [, photo] = await to(camera.capturePhoto());
    if (photo === 'blocked') setBlocked(true);
    if (!photo || photo === 'blocked') return '';
    const [error, url] = await to(runWithLoader(() => uploadIssuePhoto(photo, order)));
    if (error) showErrorToast({ error });
    return url ?? '';
  }

  const popup = (
    <InfoPopup
      visible={isBlocked}
      title={texts.CAMERA}
      body={texts.PLEASE_PROVIDE_CAMERA_PERMISSION_DESCRIPTION}
      okText={texts.OPEN_SETTINGS}
      closePopup={(isBackdrop) => {
        if (!isBackdrop) void to(openSystemSettings());
        setBlocked(false);
      }}
    />
  );
  return { takePhoto, popup };
}
