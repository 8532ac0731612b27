import { appManifest } from '@/platform/app-manifest';

import type { BuildSettings } from './types';

declare global {
  interface Window {
    __KELVARO_ENV__?: Record<string, unknown>;
  }
}

// The web build sends its API requests to the server that it was loaded from, so that one build runs on any port.
const origin = `${window.location.origin}/`;

export const buildSettings: BuildSettings = {
  ...(appManifest.extra as BuildSettings),
  staticUrl: origin,
  env: {
    WEBSITE_URL: origin,
    API_URL: origin,
    TARVIK_URL: origin,
    DISABLE_TRACKING: false,
    DISABLE_CODE_PUSH: true,
    IS_DEV_ENV: true,
    DISABLE_CLARITY: false,
    FACEBOOK_URL: 'https://www.facebook.com/',
    ...window.__KELVARO_ENV__,
  },
};
