import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/cells';
import { Queries } from '@/core/constants';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { deleteFromCart, updateCart } from '@/features/cart/cart-api';
import { useCatalogApi } from '@/features/catalogue/catalogue-query';
import { refreshReview } from '@/features/checkout/review-check';
import { planInCartAtom } from '@/state/cart';
import { getSignedInCustomer } from '@/state/customer';
import { planAddedWriteAtom } from '@/state/membership-sheet';
import { queryClient } from '@/state/query-client';
import { useVipResubscriptionPlan, vipCartUpdatingWriteAtom } from '@/state/subscription';
import { useActiveVipSubscriptionPlan, useSubscriptionPlans } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

/** Every change of the plan in the cart; an open review then shows the order with it. */
async function changePlan(change: () => Promise<boolean>): Promise<boolean> {
  store.set(vipCartUpdatingWriteAtom, true);
  const [error, isDone] = await to(
    runWithLoader(async () => {
      const hasChanged = await change();
      if (hasChanged && queryClient.getQueryCache().find({ queryKey: [Queries.ORDER_REVIEW] })?.isActive()) await refreshReview({ withWallet: true });
      return hasChanged;
    }),
  );
  store.set(vipCartUpdatingWriteAtom, false);
  if (error) showErrorToast({ error });
  return isDone ?? false;
}

const getPlanLine = () => store.get(planInCartAtom)?.line;
const removeLine = ({ entity_id: entityId, cart_item_id: cartItemId }: NonNullable<ReturnType<typeof getPlanLine>>) =>
  deleteFromCart({ entityId, cartItemId });

/** The one way by which a membership plan comes into the cart, or leaves it. */
export function usePlanActions({ signIn, onEnd }: { signIn: () => void; onEnd?: () => void }) {
  const navigation = useNavigation();
  const labels = useSubscriptionLabels();
  const plans = useSubscriptionPlans();
  const offered = useVipResubscriptionPlan();
  const active = useActiveVipSubscriptionPlan();
  const { api: findProducts } = useCatalogApi({}, { shouldShowVirtualProducts: true, ignoreExpressMode: true });

  /** The new plan must exist before the old one goes. */
  const put = (planId: Id) =>
    changePlan(async () => {
      const [product] = await findProducts({ productIds: [planId] });
      if (!product) {
        showInfoToast({ message: labels.planNotAvailable });
        return false;
      }
      const former = getPlanLine();
      if (former) await removeLine(former);
      await updateCart({ qty: 1, entityId: String(planId), cartItemId: '' });
      return true;
    });

  return {
    async addToCart(planId: string): Promise<boolean> {
      if (!getSignedInCustomer()) {
        signIn();
        return false;
      }
      const plan = plans?.find(({ productId }) => String(productId) === planId);
      const former = getPlanLine();
      if (!plan || former?.entity_id === planId) {
        showInfoToast({ message: plan ? labels.planInCart : labels.planNotAvailable });
        return false;
      }
      const isAdded = await put(planId);
      onEnd?.();
      if (!isAdded) return false;
      const state = navigation.getState();
      Analytics.trackAddVipToCart({ plan, screen: state?.routes[state.index]?.name ?? 'Unknown' });
      if (!former) store.set(planAddedWriteAtom, true);
      return true;
    },
    resubscribe: async () => void (offered?.plan.product_id && (await put(offered.plan.product_id))),
    extendSubscription: async () => void (active?.productId && (await put(active.productId))),
    async deleteFromCart(): Promise<void> {
      const line = getPlanLine();
      if (line) await changePlan(async () => Boolean(await removeLine(line)));
      else showErrorToast({ message: labels.noPlanToDelete });
    },
  };
}
