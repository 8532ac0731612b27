import { crashReports } from '@/platform/crash-reports';
import type { CrashEvent } from '@/platform/crash-reports/types';

function attempt(report: () => void): void {
  try {
    report();
  } catch {
    // An error in the crash reporting must not affect the customer.
  }
}

/** Reports a problem to Sentry. Most messages have the format "<AREA> :: <what happened>". */
export function logSentry(event: CrashEvent): void {
  attempt(() => crashReports.capture({ ...event }));
}

export function setSentryTag(key: string, value: string): void {
  attempt(() => crashReports.setTag(key, value));
}

interface JuspayFailure {
  default?: string;
  data?: { errorCode?: string; errorMessage?: string };
}

export function getJuspayErrorLogMessage(failure?: JuspayFailure): string {
  if (!failure) return '';
  const { data, default: defaultMessage = '' } = failure;
  return data ? `JUSPAY :: ${data.errorCode ?? ''} : ${data.errorMessage || defaultMessage}` : defaultMessage;
}
