import { buildSettings } from '@/platform/build-settings';

/** The address of a picture or page that the maker's file server keeps. */
export const staticFile = (path: string): string => `${buildSettings.staticUrl}${path}`;
