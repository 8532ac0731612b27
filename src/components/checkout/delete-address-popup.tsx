import { useState } from 'react';

import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { runWithLoader } from '@/design-system/loader';
import { removeAddress } from '@/features/checkout/delete-address';

const { CONFIRM, DELETE_CONFIRMATION } = AppStrings.address;

interface Props {
  /** Open while there is one. */
  address: AddressModel | null;
  onClose: () => void;
}

/** Asks before an address is removed. */
export function DeleteAddressPopup({ address, onClose }: Props) {
  const [isRunning, setRunning] = useState(false);
  async function remove(): Promise<void> {
    if (!address || isRunning) return;
    setRunning(true);
    await runWithLoader(() => removeAddress(address));
    setRunning(false);
    onClose();
  }
  return (
    <ConfirmationPopup visible={address !== null} title={CONFIRM} message={DELETE_CONFIRMATION} onOkPress={() => void remove()} onClose={onClose} />
  );
}
