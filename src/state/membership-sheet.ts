import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { Amount, Id } from '@/core/records/server-values';

/** A product with a price for members. */
export interface SubscriptionBenefitProduct {
  entity_id: Id;
  medium_image: string;
  /** The price without a membership, as text with the currency. */
  sellingPrice: string;
  subscriptionPrice?: Amount | null;
  /** The cashback or the discount for members. */
  benefit?: Amount | null;
}

export type MembershipSheet = ({ kind: 'benefit'; product: SubscriptionBenefitProduct } | { kind: 'plans' | 'status' | 'membership' }) & {
  /** ID of the plan that the customer has selected on this sheet. */
  selectedPlanId?: string;
};

/** The membership sheet that is open above all screens. */
const [, membershipSheetReadAtom, membershipSheetWriteAtom] = readWriteAtoms<MembershipSheet | null>(null);
export const useMembershipSheet = createValueHook(membershipSheetReadAtom);

/** Shows the member benefit of a single product. */
export const openBenefitSheet = (product: SubscriptionBenefitProduct): void =>
  store.set(membershipSheetWriteAtom, { kind: 'benefit', product });
export const openPlansSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'plans' });
/** Shows how long the membership is valid and how much the customer has saved. */
export const openStatusSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'status' });
/** Shows the membership content: the plans for sale, or the benefits for customers who are already members. */
export const openMembershipSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'membership' });
/** Opens the sheet again that was open when the customer left the screen. */
export const reopenMembershipSheet = (sheet: MembershipSheet | null): void => store.set(membershipSheetWriteAtom, sheet);
export const closeMembershipSheet = (): void => store.set(membershipSheetWriteAtom, null);

/** Saves the selected plan with the open sheet. The sheet closes while a guest signs in, and then reopens with the same plan. */
export function saveSelectedPlan(selectedPlanId: string): void {
  const sheet = store.get(membershipSheetReadAtom);
  if (sheet) store.set(membershipSheetWriteAtom, { ...sheet, selectedPlanId });
}

/**
 * True if a plan was added to the cart from the plans sheet while the order review was closed. The total has changed, so the
 * order review must apply the wallet again when it opens.
 */
export const [, planAddedFromSheetReadAtom, planAddedFromSheetWriteAtom] = readWriteAtoms(false);

/** True while a popup confirms that a plan was added to the cart. */
export const [, subscriptionPlanAddedReadAtom, subscriptionPlanAddedWriteAtom] = readWriteAtoms(false);
export const useIsPlanAdded = createValueHook(subscriptionPlanAddedReadAtom);
