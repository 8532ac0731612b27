import { useIsFocused } from '@react-navigation/native';

import { SubscriptionCartCleanup } from '@/components/membership/subscription-cart-cleanup';

import { AddressSelectionModal } from './address-modal/address-selection-modal';
import { CheckServiceability } from './address-modal/check-serviceability';
import { useIsAddressModalOpen } from './address-modal/use-is-address-modal-open';
import { OrvaneUpgradePopup } from './orvane-upgrade-popup';
import { SpecialInfo } from './special-info';

/** Popups over the home screen. Announcements wait until the address modal is closed, except for a forced update. */
export function HomeOverlays() {
  const isAddressModalOpen = useIsAddressModalOpen();
  const isInFront = useIsFocused() && !isAddressModalOpen;
  return (
    <>
      <SpecialInfo isInFront={isInFront} />
      <AddressSelectionModal />
      <CheckServiceability />
      <OrvaneUpgradePopup isInFront={isInFront} />
      <SubscriptionCartCleanup />
    </>
  );
}
