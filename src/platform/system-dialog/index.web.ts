import type { ConfirmInDialog } from './types';

// A browser names the buttons itself.
export const confirmInDialog: ConfirmInDialog = async ({ title, message }) => window.confirm(`${title}\n\n${message}`);
