import * as Sentry from '@sentry/react-native';
import type { ComponentType } from 'react';

import { redact } from './redact';
import type { CrashReports } from './types';

const IGNORED_BREADCRUMBS = ['device.event', 'app.lifecycle', 'network.event'];

/**
 * Without this setting, the iOS SDK adds a breadcrumb with the full URL of each request, secrets in the query included.
 * The package's types lack the option.
 */
const NATIVE_SETTINGS = { enableNetworkBreadcrumbs: false };

export const crashReports: CrashReports = {
  start: (settings) =>
    Sentry.init({
      ...settings,
      ...NATIVE_SETTINGS,
      tracesSampleRate: 1,
      maxBreadcrumbs: 20,
      beforeBreadcrumb: (breadcrumb) => (IGNORED_BREADCRUMBS.includes(breadcrumb.category ?? '') ? null : redact(breadcrumb)),
      beforeSend: (event) => redact(event),
      beforeSendTransaction: (event) => redact(event),
    }),
  capture: (event) => void Sentry.captureEvent({ ...event }),
  setTag: (key, value) => Sentry.setTag(key, value),
  wrapRoot: (root) => Sentry.wrap(root as ComponentType<Record<string, unknown>>),
};
