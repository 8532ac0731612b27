import type { CustomerInfo } from '@/core/records/customer';

/** Whoever is not signed in counts as new: the app cannot know better. */
export const isFirstPurchase = (user: CustomerInfo | null | undefined): boolean => !user?.logged_in || Boolean(user.new_user);
