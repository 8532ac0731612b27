/*
 * Records crash reports in the event log on the web, after redact() has replaced the secrets in
 * each payload.
 */
import { recordEvent } from '@/platform/event-log';

import { redact } from './redact';
import type { CrashReports } from './types';

const record = (name: string, payload: unknown) => recordEvent('crash-reports', name, redact(payload));

export const crashReports: CrashReports = {
  start: ({ release, environment }) => record('start', { release, environment }),
  capture: (event) => record(event.message, event),
  setTag: (key, value) => record('tag', { [key]: value }),
  // Nothing has to wrap the root component here.
  wrapRoot: (root) => root,
};
