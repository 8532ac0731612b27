import { EnvConfig } from '@/core/env-config';
import { setSentryTag } from '@/core/crash-log';
import { to } from '@/core/result';
import { crashReports } from '@/platform/crash-reports';
import { device } from '@/platform/device';
import { getRunningUpdate } from '@/platform/running-update';

/** Starts Sentry with a release name for the JavaScript bundle that is running: the built-in one or an over-the-air update. */
export async function initSentry(): Promise<void> {
  const [, update] = await to(getRunningUpdate());
  const { packageName, appVersion, buildNumber } = device;
  await to(
    (async () =>
      crashReports.start({
        dsn: EnvConfig.SENTRY_DSN,
        release: update ? `${packageName}@${update.appVersion}+codepush:${update.label}` : `${packageName}@${appVersion}+${buildNumber}`,
        dist: update?.label ?? buildNumber,
        environment: EnvConfig.IS_DEV_ENV ? 'development' : 'production',
        enabled: !EnvConfig.IS_DEV_ENV,
      }))(),
  );
  if (!update) return;
  setSentryTag('codepush-version', update.label);
  setSentryTag('codepush-applied-version', update.appVersion);
}
