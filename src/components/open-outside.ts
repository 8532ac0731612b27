import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { links } from '@/platform/links';

/** Leads into another app; says so when the phone has none for it. */
export async function openOutside(link: string, failure: string): Promise<void> {
  const [error] = await to(links.openOutside(link));
  if (error) showErrorToast({ message: failure });
}
