import type { ReactNode } from 'react';

import { useIsLoggedIn } from '@/state/customer';

/** Shows to customers what a guest has no use for. */
export function AuthGuard({ children }: { children: ReactNode }) {
  return useIsLoggedIn() ? children : null;
}
