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

/** Secrets of the shopper never leave the phone: every adapter hands on redacted records only. */
export interface CrashReports {
  start(settings: CrashReportSettings): void;
  capture(event: CrashEvent): void;
  setTag(key: string, value: string): void;
  /** Lets the service see the touches and the drawing errors of everything in the app. */
  wrapRoot(root: ComponentType): ComponentType;
}
