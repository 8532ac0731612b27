import { useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { createValueHook } from '@/core/atoms';
import { InfoPopup } from '@/design-system/info-popup';
import { useIsVirtualProductOnlyPurchase } from '@/state/cart';
import { slotsDayReadAtom, useDeliverySlotsMap, useKlvdCheckoutError } from '@/state/delivery-slots';

const { CONTINUE, NO_DELIVERY_SLOTS_AVAILABLE } = AppStrings.deliveryOption;
const useSlotsDay = createValueHook(slotsDayReadAtom);

/** Returns the reason why the customer has to leave the checkout, or null. */
export function useDeliveryProblem(): string | null {
  const dailyError = useKlvdCheckoutError();
  const hasOnlyPlan = useIsVirtualProductOnlyPurchase();
  const { standard_store: slots } = useDeliverySlotsMap();
  const haveSlotsLoaded = useSlotsDay() !== '';
  return dailyError ?? (hasOnlyPlan && haveSlotsLoaded && !slots.length ? NO_DELIVERY_SLOTS_AVAILABLE : null);
}

/** Popup with the reason why the checkout can't continue. Closing it opens the home screen. */
export function DeliveryProblem({ problem }: { problem: string | null }) {
  const navigation = useNavigation();
  return (
    <InfoPopup
      visible={problem !== null}
      title="Delivery"
      body={problem}
      okText={CONTINUE}
      closePopup={() => openRoute(navigation, 'Home')}
    />
  );
}
