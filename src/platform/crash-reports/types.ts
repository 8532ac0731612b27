import type { ComponentType } from 'react';

export interface CrashEvent {
  message: string;
  level?: 'info' | 'warning' | 'error';
  extra?: Record<string, unknown>;
}

interface CrashReportSettings {
  dsn: string;
  release: string;
  dist: string;
  environment: string;
  enabled: boolean;
}

/**
 * Reports must not contain secrets. `redact` only removes the push token in URLs, and secrets in fields and query parameters
 * with certain names, such as "token".
 */
export interface CrashReports {
  start(settings: CrashReportSettings): void;
  capture(event: CrashEvent): void;
  setTag(key: string, value: string): void;
  /** Wraps the root component, so that the SDK records touches and how long the app takes to start. */
  wrapRoot(root: ComponentType): ComponentType;
}
