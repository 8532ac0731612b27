import { AppStrings } from '@/core/app-strings';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { untilModalsAreClosed } from '@/design-system/modal';
import { showErrorToast } from '@/design-system/toasts';
import { documents } from '@/platform/documents';
import { StorageRefusedError } from '@/platform/documents/types';

export interface Invoice {
  pdfName: string;
  pdfUrl: string;
}

/** Returns a safe file name. `name` comes from the server: with a path in it, the file could be saved outside of the download folder. */
export function getDownloadedFileName(name: string): string {
  const safe = name.replace('#', '').replace(/[^\w.-]/g, '_');
  if (/^\.*$/.test(safe)) throw new Error('An invoice needs a name');
  return `${safe}.pdf`;
}

const report = (message: string, error: Error) =>
  logSentry({ message: `INVOICE VIEW :: ${message}`, level: 'info', extra: { error: error.message, cause: error.cause } });

/**
 * Downloads an invoice and opens it. Returns the path of the file, so that the caller can remove it later, or an empty
 * string if the download failed.
 */
export async function viewInvoice({ pdfName, pdfUrl }: Invoice): Promise<string> {
  const [error, path] = await to((async () => documents.download({ fileName: getDownloadedFileName(pdfName), url: pdfUrl }))());
  if (error instanceof StorageRefusedError) showErrorToast({ message: AppStrings.orderDetails.STORAGE_PERMISSION_DENIED });
  else if (error) {
    showErrorToast({ error });
    report('Download failed', error);
  }
  if (!path) return '';
  // The popup in which the customer has confirmed the download may still be closing. iOS can open the invoice only after that.
  await untilModalsAreClosed();
  const [openError] = await to(documents.open(path));
  if (openError) report('Failed to view invoice', openError);
  return path;
}

export async function removeInvoice(path: string): Promise<void> {
  const [error] = await to(documents.remove(path));
  if (error) report('Failed to remove file cache', error);
}
