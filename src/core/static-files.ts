import { buildSettings } from '@/platform/build-settings';

/** Returns the URL of a file, such as an image, on our server for static files. */
export const staticFile = (path: string): string => `${buildSettings.staticUrl}${path}`;
