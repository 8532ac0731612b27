import type { CustomerInfo } from '@/core/records/customer';

/** Returns true for new customers. Guests count as new too, because the app can't know whether they have ordered before. */
export const isFirstPurchase = (user: CustomerInfo | null | undefined): boolean => !user?.logged_in || Boolean(user.new_user);
