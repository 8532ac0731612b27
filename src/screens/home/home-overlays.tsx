import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { SubscriptionCartCleanup } from '@/components/membership/subscription-cart-cleanup';
import { store } from '@/core/cells';
import { disableAddressModalWriteAtom } from '@/state/onboarding-config';

import { AddressSelectionModal } from './address-gate/address-selection-modal';
import { CheckServiceability } from './address-gate/check-serviceability';
import { useIsAddressGateOpen } from './address-gate/use-is-address-gate-open';
import { OrvaneUpgradePopup } from './orvane-upgrade-popup';
import { SpecialInfo } from './special-info';

/** What may lie over the home page: first where to deliver, then what the shop has to say. */
export function HomeOverlays() {
  const navigation = useNavigation();
  const isGateOpen = useIsAddressGateOpen();
  const isInFront = useIsFocused() && !isGateOpen;
  // Whoever shops already isn't asked for the address any more.
  useEffect(() => navigation.addListener('blur', () => store.set(disableAddressModalWriteAtom, true)), [navigation]);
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
