import { buildSettings } from '@/platform/build-settings';

/** Returns the URL of an image or page on our server for static files. */
export const staticFile = (path: string): string => `${buildSettings.staticUrl}${path}`;
