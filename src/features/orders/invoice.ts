import { AppStrings } from '@/core/app-strings';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { untilWindowsAreGone } from '@/design-system/modal';
import { showErrorToast } from '@/design-system/toasts';
import { documents } from '@/platform/documents';
import { StorageRefusedError } from '@/platform/documents/types';

export interface Invoice {
  pdfName: string;
  pdfUrl: string;
}

/** The order's number comes from outside, and must not lead out of the folder. */
export function getDownloadedFileName(name: string): string {
  const safe = name.replace('#', '').replace(/[^\w.-]/g, '_');
  if (/^\.*$/.test(safe)) throw new Error('An invoice needs a name');
  return `${safe}.pdf`;
}

const report = (what: string, error: Error) =>
  logSentry({ message: `INVOICE VIEW :: ${what}`, level: 'info', extra: { error: error.message } });

/** Downloads the invoice and shows it. Gives where it lies, for as long as the app has to keep it. */
export async function viewInvoice({ pdfName, pdfUrl }: Invoice): Promise<string> {
  const [error, path] = await to((async () => documents.download({ fileName: getDownloadedFileName(pdfName), url: pdfUrl }))());
  if (error instanceof StorageRefusedError) showErrorToast({ message: AppStrings.orderDetails.STORAGE_PERMISSION_DENIED });
  else if (error) {
    showErrorToast({ error });
    report('Download failed', error);
  }
  if (!path) return '';
  // An invoice that was shown before is there at once, while the question still fades out.
  await untilWindowsAreGone();
  const [unopened] = await to(documents.open(path));
  if (unopened) report('Failed to view invoice', unopened);
  return path;
}

export async function removeInvoice(path: string): Promise<void> {
  const [error] = await to(documents.remove(path));
  if (error) report('Failed to remove file cache', error);
}
