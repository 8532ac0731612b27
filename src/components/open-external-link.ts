import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { links } from '@/platform/links';

/** Opens a link outside the app. If that fails, shows `errorMessage` in a toast. */
export async function openExternalLink(link: string, errorMessage: string): Promise<void> {
  const [error] = await to(links.openExternally(link));
  if (error) showErrorToast({ message: errorMessage });
}
