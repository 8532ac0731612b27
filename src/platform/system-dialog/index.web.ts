import type { ConfirmInDialog } from './types';

// Ignores the button texts, because browsers label the buttons of their dialogs themselves.
export const confirmInDialog: ConfirmInDialog = async ({ title, message }) => window.confirm(`${title}\n\n${message}`);
