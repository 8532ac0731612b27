import type { ReactNode } from 'react';

import { useIsLoggedIn } from '@/state/customer';

/** Renders its children only for customers who are signed in. */
export function AuthGuard({ children }: { children: ReactNode }) {
  return useIsLoggedIn() ? children : null;
}
