import type { ConfirmInDialog } from './types';

// Browsers label the buttons themselves.
export const confirmInDialog: ConfirmInDialog = async ({ title, message }) => window.confirm(`${title}\n\n${message}`);
