import type { ActiveSubscription, VipConfig } from '@/core/records/plan';

import { isConfigured } from './vip-config';

type Config = VipConfig | null | undefined;

const DAY_MS = 86_400_000;

/** Returns the membership if the configuration allows members to extend it. */
export const findExtensibleMembership = (config: Config, membership?: ActiveSubscription): ActiveSubscription | null =>
  isConfigured(config) && config.can_extend_subscription ? (membership ?? null) : null;

/**
 * Checks whether the membership can be extended now. This is possible only in its last days, including the day on which it
 * ends. Returns null without a membership, or if the configuration doesn't allow extensions.
 */
export function canExtendMembership(config: Config, membership: ActiveSubscription | undefined, now: number): boolean | null {
  const extensible = findExtensibleMembership(config, membership);
  if (!extensible) return null;
  const [year = NaN, month = NaN, day = NaN] = (extensible.end_at ?? '').split('-').map(Number);
  const daysLeft = Math.ceil((new Date(year, month - 1, day, 23, 59, 59, 999).getTime() - now) / DAY_MS);
  return daysLeft > 0 && daysLeft <= Number(config?.extend_subscription?.days || 0);
}
