/*
 * Turns the raw settings of the build into one object with a fixed type for each entry. The
 * settings are read once, when this module is first loaded.
 */
import { buildSettings } from '@/platform/build-settings';

const { env } = buildSettings;
/**
 * A missing setting, or one of another type, becomes an empty text, so readers never get
 * undefined.
 */
const text = (name: string): string => (typeof env[name] === 'string' ? env[name] : '');
/**
 * Only the boolean true counts. The text 'true' gives false.
 */
const flag = (name: string): boolean => env[name] === true;

/** The environment of this build. The URLs of the servers end in "/". */
export const EnvConfig = {
  WEBSITE_URL: text('WEBSITE_URL'),
  API_URL: text('API_URL'),
  TARVIK_URL: text('TARVIK_URL'),
  DISABLE_TRACKING: flag('DISABLE_TRACKING'),
  DISABLE_CODE_PUSH: flag('DISABLE_CODE_PUSH'),
  IS_DEV_ENV: flag('IS_DEV_ENV'),
  ADJUST_APP_TOKEN: text('ADJUST_APP_TOKEN'),
  MOENGAGE_APP_ID: text('MOENGAGE_APP_ID'),
  SENTRY_DSN: text('SENTRY_DSN'),
  CLARITY_PROJECT_ID: text('CLARITY_PROJECT_ID'),
  DISABLE_CLARITY: flag('DISABLE_CLARITY'),
  APP_STORE_ID: text('APP_STORE_ID'),
  FACEBOOK_URL: text('FACEBOOK_URL'),
  OLA_MAPS_SCRIPT_URL: text('OLA_MAPS_SCRIPT_URL'),
  OLA_MAPS_SCRIPT_DIGEST: text('OLA_MAPS_SCRIPT_DIGEST'),
} as const;
