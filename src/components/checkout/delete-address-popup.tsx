import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { runWithLoader } from '@/design-system/loader';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { removeAddress } from '@/features/checkout/delete-address';

const { CONFIRM, DELETE_CONFIRMATION } = AppStrings.address;

interface Props {
  /** The address to delete. The popup is open while this is set. */
  address: AddressModel | null;
  onClose: () => void;
}

/** Asks the customer to confirm, then deletes the address. */
export function DeleteAddressPopup({ address, onClose }: Props) {
  const confirmDeleteAddress = useOneAtATime(async () => {
    if (address) await runWithLoader(() => removeAddress(address));
    onClose();
  });
  return (
    <ConfirmationPopup
      visible={address !== null}
      title={CONFIRM}
      message={DELETE_CONFIRMATION}
      onOkPress={() => void confirmDeleteAddress()}
      onClose={onClose}
    />
  );
}
