import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { logSentry } from '@/core/crash-log';
import type { InAppUpdateConfig } from '@/core/records/app-init';
import { to } from '@/core/result';
import { device } from '@/platform/device';
import { storeUpdates } from '@/platform/store-updates';
import { confirmInDialog } from '@/platform/system-dialog';

const logFailure = (step: string, error: unknown) => logSentry({ message: `IN-APP-UPDATE :: ${step}`, level: 'info', extra: { error } });

export async function showInstallConfirmation(): Promise<void> {
  const { install_header, install_message } = appData.getInAppUpdateConfig();
  const isConfirmed = await confirmInDialog({
    title: install_header || AppStrings.home.INSTALL_HEADER,
    message: install_message || AppStrings.home.INSTALL_MESSAGE,
    confirmText: 'Install',
    cancelText: AppStrings.account.CANCEL,
  });
  if (isConfirmed) storeUpdates.installDownloaded();
}

/** Offers to install a downloaded update. During a checkout, this waits until the home screen opens again. */
function listenForDownload(): () => void {
  const stopListening = storeUpdates.onStatus((status) => {
    if (status === 'stopped') stopListening();
    if (status !== 'downloaded') return;
    if (appData.isInitiatedCheckout()) {
      appData.setCompletedAppDownload(true);
      stopListening();
    } else {
      void showInstallConfirmation();
    }
  });
  return stopListening;
}

/** Offers a newer version from the Play Store, if the server has enabled this. */
export async function inAppUpdate({ active, mandatory_update: isMandatory }: InAppUpdateConfig): Promise<void> {
  if (!active || device.operatingSystem !== 'android') return;

  const [checkError, isNeeded] = await to(storeUpdates.isUpdateNeeded());
  if (checkError) return logFailure('UPDATE CHECK ERROR', checkError);

  // Listen even if no update is needed, because `isNeeded` is also false while a download from an earlier launch is still running.
  const stopListening = isMandatory ? undefined : listenForDownload();
  if (!isNeeded) return;
  const [startError] = await to(storeUpdates.start(isMandatory ? 'immediate' : 'flexible'));
  if (startError) {
    stopListening?.();
    logFailure('START UPDATE ERROR', startError);
  }
}

/** Shows the install confirmation that was postponed during a checkout. */
export function installDownloadedApp(): void {
  if (!appData.isInitiatedCheckout()) return;
  appData.setInitiatedCheckout(false);
  if (!appData.isCompletedAppDownload()) return;
  appData.setCompletedAppDownload(false);
  void showInstallConfirmation();
}
