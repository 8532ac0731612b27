import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { isUnanswered } from '@/core/errors';
import { getNavigatorState } from '@/core/navigator-state';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { deleteFromCart, getCartMutation, updateCart } from '@/features/cart/cart-api';
import { changeCart } from '@/features/cart/change-cart';
import { useCatalogApi } from '@/features/catalogue/catalogue-query';
import { isReviewOpen, refreshReview } from '@/features/checkout/review-check';
import { cartReadAtom, chargedPlanAtom, useGetSubscriptionProductInCart } from '@/state/cart';
import { getSignedInCustomer } from '@/state/customer';
import { subscriptionPlanAddedWriteAtom } from '@/state/membership-sheet';
import { runMutation, runQuietly } from '@/state/query-client';
import { useVipResubscriptionPlan, vipCartUpdatingReadAtom, vipCartUpdatingWriteAtom } from '@/state/subscription';
import { isOrderUnanswered } from '@/state/unanswered-order';
import { useActiveVipSubscriptionPlan, useSubscriptionPlans } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

const getPlanLine = () => store.get(chargedPlanAtom)?.line;
const getPlanLines = () => store.get(cartReadAtom)?.invisibleProducts ?? [];
const removeLine = ({ entity_id: entityId, cart_item_id: cartItemId }: NonNullable<ReturnType<typeof getPlanLine>>) =>
  deleteFromCart({ entityId, cartItemId });

/** An answer that was lost doesn't tell: the plan may be there all the same. */
async function addPlan(entityId: string): Promise<void> {
  const [error] = await to(updateCart({ qty: 1, entityId, cartItemId: '' }));
  if (!error) return;
  if (isUnanswered(error)) await to(runQuietly(getCartMutation));
  if (!getPlanLines().some((line) => line.entity_id === entityId)) throw error;
}

async function removePlans({ but = '' } = {}): Promise<void> {
  for (const line of getPlanLines()) if (line.entity_id !== but) await removeLine(line);
}

interface Options {
  signIn: () => void;
  /** The attempt is over, whether the cart has changed or not. */
  onUpdateComplete?: () => void;
  /** The caller shows by itself that it is busy, and keeps presses away. */
  useInPlaceLoader?: boolean;
}

/** The one way by which a membership plan comes into the cart, or leaves it. */
export function useSubscriptionCartActions({ signIn, onUpdateComplete, useInPlaceLoader = false }: Options) {
  const navigation = useNavigation();
  const labels = useSubscriptionLabels();
  const plans = useSubscriptionPlans();
  const offered = useVipResubscriptionPlan();
  const active = useActiveVipSubscriptionPlan();
  const inCart = useGetSubscriptionProductInCart();
  const { api: findProducts } = useCatalogApi({}, { shouldShowVirtualProducts: true, ignoreExpressMode: true });

  async function update(change: () => Promise<boolean>): Promise<boolean> {
    // The second press of two comes before anything covers the button.
    if (store.get(vipCartUpdatingReadAtom)) return false;
    store.set(vipCartUpdatingWriteAtom, true);
    const hasChanged = await changeCart(
      () => runMutation({ mutationFn: change }),
      (error) => showErrorToast({ error }),
      useInPlaceLoader,
    );
    store.set(vipCartUpdatingWriteAtom, false);
    onUpdateComplete?.();
    // A failed change may have gone half its way.
    if (hasChanged !== false && isReviewOpen()) void to(runWithLoader(() => refreshReview({ withWallet: true })));
    return hasChanged ?? false;
  }

  /** The new plan must exist before the old one goes. */
  const put = (planId: Id, onMissing?: () => void) =>
    update(async () => {
      const [product] = await findProducts({ productIds: [planId] });
      if (!product) {
        // Who only takes up a former plan again isn't told, but sees the order as it stands.
        onMissing?.();
        return !onMissing;
      }
      await removePlans();
      await addPlan(String(planId));
      // Another phone may have added one of which nobody knew here until now. Nobody pays for two.
      await removePlans({ but: String(planId) });
      return true;
    });

  return {
    async addToCart(planId: string): Promise<boolean> {
      if (!getSignedInCustomer()) {
        signIn();
        return false;
      }
      const plan = plans?.find(({ productId }) => String(productId) === planId);
      if (!plan || inCart?.entity_id === planId) {
        showInfoToast({ message: plan ? labels.planInCart : labels.planNotAvailable });
        return false;
      }
      // Whoever goes back meanwhile has chosen it here.
      const state = getNavigatorState(navigation);
      if (!(await put(planId, () => showInfoToast({ message: labels.planNotAvailable })))) return false;
      Analytics.trackAddVipToCart({ plan, screen: state?.routes[state.index]?.name ?? 'Unknown' });
      if (!inCart) store.set(subscriptionPlanAddedWriteAtom, true);
      return true;
    },
    resubscribe: async () => void (offered?.plan.product_id && (await put(offered.plan.product_id))),
    extendSubscription: async () => void (active?.productId && (await put(active.productId))),
    async deleteFromCart(): Promise<void> {
      const line = getPlanLine();
      // The shop may have taken it out before. What went with the last order leaves no review.
      const mayBeOrdered = isOrderUnanswered();
      if (line) await update(async () => Boolean(await removeLine(line)) || !mayBeOrdered);
      else showErrorToast({ message: labels.noPlanToDelete });
    },
  };
}
