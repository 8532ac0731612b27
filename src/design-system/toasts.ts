import { atom } from 'jotai';

import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { STATUS } from '@/core/constants';

export type ToastKind = 'error' | 'info' | 'success';

interface Toast {
  kind: ToastKind;
  text: string;
  /** In milliseconds. */
  displayTime?: number;
}

interface ToastRequest {
  message?: string;
  options?: Partial<Toast>;
}

const DISPLAY_TIME = 2000;

export const toastAtom = atom<Toast | null>(null);

// A new object each time, so that repeating a message restarts its timer.
const show = (toast: Toast, options?: Partial<Toast>) => store.set(toastAtom, { ...toast, ...options });
export const hideToast = () => store.set(toastAtom, null);

export function showErrorToast({
  message = AppStrings.errors.SOMETHING_WENT_WRONG,
  options,
  error,
}: ToastRequest & { error?: unknown }): void {
  if (error instanceof Error) {
    show({ kind: STATUS.ERROR, text: error.message || message, displayTime: DISPLAY_TIME }, options);
  } else {
    show({ kind: STATUS.ERROR, text: message }, options);
  }
}

/**
 * Shows a form error as a toast and returns true. Without an error, returns false and hides the previous toast, which would
 * cover the next screen and its back button.
 */
export function showFormError(message: string | undefined): boolean {
  if (message) showErrorToast({ message });
  else hideToast();
  return Boolean(message);
}

export function showInfoToast({ message = '', options }: ToastRequest): void {
  show({ kind: STATUS.INFO, text: message, displayTime: DISPLAY_TIME }, options);
}

export function showSuccessToast({ message = STATUS.SUCCESS, options }: ToastRequest): void {
  show({ kind: STATUS.SUCCESS, text: message, displayTime: DISPLAY_TIME }, options);
}
