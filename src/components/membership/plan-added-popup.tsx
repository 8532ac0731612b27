import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { store } from '@/core/atoms';
import { BACKDROP_COLOR } from '@/design-system/backdrop';
import { Image } from '@/design-system/image';
import { Modal } from '@/design-system/modal';
import { subscriptionPlanAddedWriteAtom, useIsPlanAdded } from '@/state/membership-sheet';
import { useSubscriptionAssets } from '@/state/vip-config';

import { PartyPopper } from '../app-footer/party-popper';

const SHOWN_MS = 2000;

const close = () => store.set(subscriptionPlanAddedWriteAtom, false);

/** Popup that confirms for two seconds that a membership plan was added to the cart. */
export function SubscriptionPlanAddedPopup() {
  const isShown = useIsPlanAdded();
  const { planAddedToCart } = useSubscriptionAssets();
  // Don't rely on the timer of the confetti. On Android and iOS, it may start only after the modal has opened.
  useEffect(() => {
    if (!isShown) return undefined;
    const timer = setTimeout(close, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isShown]);
  return (
    <Modal transparent visible={isShown} animationType="fade" onRequestClose={close}>
      <View style={styles.layer} testID="planAdded">
        <Image source={{ uri: planAddedToCart }} contentFit="contain" style={styles.image} />
        <PartyPopper isOpen={isShown} duration={SHOWN_MS} onClose={close} />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: BACKDROP_COLOR },
  image: { width: 280, height: 280 },
});
