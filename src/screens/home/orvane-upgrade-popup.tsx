/*
 * Opens an image popup while the customer is eligible, hasn't closed it before and has the home
 * screen in front. Closing it and following it both count as seen.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { SimplifiedImagePopup } from '@/components/media-popup/simplified-image-popup';
import { openRoute } from '@/components/open-route';
import { hasOrvaneUpgradePopupBeenShown, setOrvaneUpgradePopupShown } from '@/core/storage';
import { useGetCustomerInfoAtom, useIsLoggedIn } from '@/state/customer';
import { useSubscriptionAssets } from '@/state/vip-config';

/** Tells a member that the previous membership was upgraded to Orvane. Doesn't open again once the customer has closed it. */
export function OrvaneUpgradePopup({ isInFront }: { isInFront: boolean }) {
  const navigation = useNavigation();
  const customer = useGetCustomerInfoAtom();
  const { upgradePopup } = useSubscriptionAssets();
  // The function is passed, not called, so storage is read once per mount.
  const [wasClosed, setClosed] = useState(hasOrvaneUpgradePopupBeenShown);
  // The hook must stay on the left of `&&`. On the right, it would be skipped for some customers.
  const isEligible = useIsLoggedIn() && customer?.is_vip_upgraded_to_orvane === true;

  // The state hides the popup now, and storage keeps it closed after the next mount.
  function close(): void {
    setClosed(true);
    setOrvaneUpgradePopupShown();
  }
  function follow(): void {
    close();
    openRoute(navigation, 'Vip', { from: 'orvane-upgrade-popup' });
  }
  return (
    <SimplifiedImagePopup
      isOpen={isEligible && !wasClosed && isInFront}
      source={{ uri: upgradePopup }}
      onClose={close}
      onPress={follow}
      testID="orvaneUpgradePopup"
    />
  );
}
