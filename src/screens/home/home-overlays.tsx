import { useIsFocused } from '@react-navigation/native';

import { SubscriptionCartCleanup } from '@/components/membership/subscription-cart-cleanup';

import { AddressSelectionModal } from './address-gate/address-selection-modal';
import { CheckServiceability } from './address-gate/check-serviceability';
import { useIsAddressGateOpen } from './address-gate/use-is-address-gate-open';
import { OrvaneUpgradePopup } from './orvane-upgrade-popup';
import { SpecialInfo } from './special-info';

/** Popups over the home screen. Announcements wait until the address modal is closed, except for a forced update. */
export function HomeOverlays() {
  const isGateOpen = useIsAddressGateOpen();
  const isInFront = useIsFocused() && !isGateOpen;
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
