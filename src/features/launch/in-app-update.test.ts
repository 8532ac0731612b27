import { waitFor } from '@testing-library/react';

import { appData } from '@/core/app-data';
import { storeUpdates } from '@/platform/store-updates';
import type { UpdateStatus } from '@/platform/store-updates/types';
import { confirmInDialog } from '@/platform/system-dialog';

import { inAppUpdate, installDownloadedApp } from './in-app-update';

jest.mock('@/platform/system-dialog', () => ({ confirmInDialog: jest.fn(async () => true) }));

test('an update that was downloaded during a checkout is offered once, when the home screen opens again', async () => {
  let reportStatus = (_status: UpdateStatus): void => undefined;
  jest.spyOn(storeUpdates, 'isUpdateNeeded').mockResolvedValue(true);
  jest.spyOn(storeUpdates, 'onStatus').mockImplementation((listener) => {
    reportStatus = listener;
    return () => undefined;
  });
  const install = jest.spyOn(storeUpdates, 'installDownloaded');
  await inAppUpdate({ active: 1 });

  appData.setInitiatedCheckout(true);
  reportStatus('downloaded');
  expect(confirmInDialog).not.toHaveBeenCalled();
  installDownloadedApp();
  appData.setInitiatedCheckout(true);
  installDownloadedApp();
  await waitFor(() => expect(install).toHaveBeenCalledTimes(1));
  expect(confirmInDialog).toHaveBeenCalledTimes(1);
});
