import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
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
import { isOrderUnconfirmed } from '@/state/unconfirmed-order';
import { useActiveVipSubscriptionPlan, useSubscriptionPlans } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

const getPlanItem = () => store.get(chargedPlanAtom)?.item;
const getPlanItems = () => store.get(cartReadAtom)?.invisibleProducts ?? [];
const removeItem = ({ entity_id: entityId, cart_item_id: cartItemId }: NonNullable<ReturnType<typeof getPlanItem>>) =>
  deleteFromCart({ entityId, cartItemId });

/** Adds a plan to the cart. If the response is lost, checks the cart, because the plan may have been added anyway. */
async function addPlan(entityId: string): Promise<void> {
  const [error] = await to(updateCart({ qty: 1, entityId, cartItemId: '' }));
  if (!error) return;
  if (hasNoResponse(error)) await to(runQuietly(getCartMutation));
  if (!getPlanItems().some((item) => item.entity_id === entityId)) throw error;
}

async function removePlans({ except = '' } = {}): Promise<void> {
  for (const item of getPlanItems()) if (item.entity_id !== except) await removeItem(item);
}

interface Options {
  signIn: () => void;
  /** Called when a change of the plan in the cart has succeeded or failed. */
  onUpdateComplete?: () => void;
  /** True if the caller shows its own loader and blocks further taps. */
  useInPlaceLoader?: boolean;
}

/** Adds, replaces and removes the membership plan in the cart. Screens should use this hook, because it prevents two plans in the cart. */
export function useSubscriptionCartActions({ signIn, onUpdateComplete, useInPlaceLoader = false }: Options) {
  const navigation = useNavigation();
  const labels = useSubscriptionLabels();
  const plans = useSubscriptionPlans();
  const offered = useVipResubscriptionPlan();
  const active = useActiveVipSubscriptionPlan();
  const inCart = useGetSubscriptionProductInCart();
  const { api: findProducts } = useCatalogApi({}, { shouldShowVirtualProducts: true, ignoreExpressMode: true });

  async function update(change: () => Promise<boolean>): Promise<boolean> {
    // A second tap can arrive before a loader covers the button.
    if (store.get(vipCartUpdatingReadAtom)) return false;
    store.set(vipCartUpdatingWriteAtom, true);
    const hasChanged = await changeCart(
      () => runMutation({ mutationFn: change }),
      (error) => showErrorToast({ error }),
      useInPlaceLoader,
    );
    store.set(vipCartUpdatingWriteAtom, false);
    onUpdateComplete?.();
    // After an error, `hasChanged` is undefined. Refresh the review then too, because part of the change may have reached the cart.
    if (hasChanged !== false && isReviewOpen()) void to(runWithLoader(() => refreshReview({ withWallet: true })));
    return hasChanged ?? false;
  }

  /** Replaces the plan in the cart. The old plan is removed only if the new one is still sold. */
  const replacePlan = (planId: Id, onMissing?: () => void) =>
    update(async () => {
      const [product] = await findProducts({ productIds: [planId] });
      if (!product) {
        // `resubscribe` and `extendSubscription` pass no `onMissing`. The customer gets no message then, but returning true refreshes the
        // order review.
        onMissing?.();
        return !onMissing;
      }
      await removePlans();
      await addPlan(String(planId));
      // Another device may have added a plan that this device didn't know about. The customer must not pay for two plans.
      await removePlans({ except: String(planId) });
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
      // Read the current screen now, because the customer may go back during the request.
      const state = getNavigatorState(navigation);
      if (!(await replacePlan(planId, () => showInfoToast({ message: labels.planNotAvailable })))) return false;
      Analytics.trackAddVipToCart({ plan, screen: state?.routes[state.index]?.name ?? 'Unknown' });
      if (!inCart) store.set(subscriptionPlanAddedWriteAtom, true);
      return true;
    },
    resubscribe: async () => void (offered?.plan.product_id && (await replacePlan(offered.plan.product_id))),
    extendSubscription: async () => void (active?.productId && (await replacePlan(active.productId))),
    async deleteFromCart(): Promise<void> {
      const item = getPlanItem();
      // Returning true refreshes the order review. If the plan was no longer in the cart, the review is outdated and needs this, too.
      // But if an order may have emptied the cart, there is nothing left to review.
      const mayBeOrdered = isOrderUnconfirmed();
      if (item) await update(async () => Boolean(await removeItem(item)) || !mayBeOrdered);
      else showErrorToast({ message: labels.noPlanToDelete });
    },
  };
}
