import type { CustomerInfo } from '@/core/records/customer';

/** Guests count as new customers, because the app can't know whether they are. */
export const isFirstPurchase = (user: CustomerInfo | null | undefined): boolean => !user?.logged_in || Boolean(user.new_user);
