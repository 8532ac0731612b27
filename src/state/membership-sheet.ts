import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { Amount, Id } from '@/core/records/server-values';

/** A product whose price for members is shown. */
export interface SubscriptionBenefitProduct {
  entity_id: Id;
  medium_image: string;
  /** As it is shown to everybody, with its currency. */
  sellingPrice: string;
  subscriptionPrice?: Amount | null;
  /** What comes back to a member, or what a member saves. */
  benefit?: Amount | null;
}

export type MembershipSheet = { kind: 'benefit'; product: SubscriptionBenefitProduct } | { kind: 'plans' | 'status' | 'membership' };

/** The sheet of the membership that is open, above all screens. */
const [, membershipSheetReadAtom, membershipSheetWriteAtom] = readWriteAtoms<MembershipSheet | null>(null);
export const useMembershipSheet = createValueHook(membershipSheetReadAtom);

/** What a member has of one product. */
export const openBenefitSheet = (product: SubscriptionBenefitProduct): void =>
  store.set(membershipSheetWriteAtom, { kind: 'benefit', product });
export const openPlansSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'plans' });
export const openStatusSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'status' });
/** All that the membership is. */
export const openMembershipSheet = (): void => store.set(membershipSheetWriteAtom, { kind: 'membership' });
/** As it was before its screen was left. */
export const reopenMembershipSheet = (sheet: MembershipSheet | null): void => store.set(membershipSheetWriteAtom, sheet);
export const closeMembershipSheet = (): void => store.set(membershipSheetWriteAtom, null);

/** A plan was bought on the sheet of plans while no order was reviewed: the next review has the wallet pay for it, too. */
export const [, planAddedFromSheetReadAtom, planAddedFromSheetWriteAtom] = readWriteAtoms(false);

/** A plan has just joined the cart; the popup says so once. */
export const [, subscriptionPlanAddedReadAtom, subscriptionPlanAddedWriteAtom] = readWriteAtoms(false);
export const useIsPlanAdded = createValueHook(subscriptionPlanAddedReadAtom);
