import type { Ask } from './types';

// A browser names the buttons itself.
export const ask: Ask = async ({ title, message }) => window.confirm(`${title}\n\n${message}`);
