import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/feature-flags';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { logSentry } from '@/core/crash-log';
import { EnvConfig } from '@/core/env-config';
import { to } from '@/core/result';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';
import type { AvailableUpdate } from '@/platform/over-the-air-updates/types';

interface CodePushInstallState {
  /** From 0 to 1. */
  downloadProgress: number;
  isUpdating: boolean;
}

const IDLE: CodePushInstallState = { downloadProgress: 0, isUpdating: false };

/** The state of an over-the-air update that is installed immediately. An overlay shows its progress. */
export const [__codePushInstallAtom, codePushInstallReadAtom, codePushInstallWriteAtom] = readWriteAtoms<
  CodePushInstallState,
  Partial<CodePushInstallState>
>(IDLE, (fields, get, set, baseAtom) => set(baseAtom, { ...get(baseAtom), ...fields }));
export const useCodePushInstall = createValueHook(codePushInstallReadAtom);

const log = (message: string) => logSentry({ message: `CODEPUSH :: ${message}`, level: 'info' });

/** Returns true if the description of an optional update marks it as part of an experiment. */
function isReleasedAsExperiment(description: string): boolean {
  try {
    return Boolean(JSON.parse(description)?.runAsExperiment);
  } catch {
    return false;
  }
}

/** Logs the duration in tenths of a second, like earlier releases, so that the reports stay comparable. */
const trackUpdateDuration = (startedAt: number) =>
  FirebaseAnalytics.trackCodePushUpdateDuration({ duration: (Date.now() - startedAt) / 100 });

async function immediateInstall(startedAt: number): Promise<void> {
  FirebaseAnalytics.trackCodePushStart();
  store.set(codePushInstallWriteAtom, { downloadProgress: 0, isUpdating: true });
  const [error] = await to(overTheAirUpdates.download((downloadProgress) => store.set(codePushInstallWriteAtom, { downloadProgress })));
  trackUpdateDuration(startedAt);
  // Hide the overlay whether the download succeeded or not.
  store.set(codePushInstallWriteAtom, IDLE);
  if (error) log('Mandatory install failed');
  const [failure] = error ? [error] : await to(overTheAirUpdates.restart());
  if (failure) log(`Immediate install failed :  ${failure.message}`);
}

/** Downloads an update in the background. It applies from the next launch. */
async function silentSync(startedAt: number): Promise<void> {
  FirebaseAnalytics.trackCodePushStart();
  const [error] = await to(overTheAirUpdates.download());
  if (!error) return trackUpdateDuration(startedAt);
  log('Background install failed');
  log(`Background install failed : ${error.message}`);
}

/**
 * Returns whether to install the update immediately. For some updates, an A/B test decides, and this call logs that the
 * customer takes part.
 */
function mustInstallNow({ isMandatory, description }: AvailableUpdate): boolean {
  if (isMandatory) return true;
  if (!isReleasedAsExperiment(description)) return false;
  Experiment.codePush.startExperiment();
  return Experiment.codePush.canDoImmediateInstall();
}

/** Checks for an over-the-air update. Installs it immediately if `mustInstallNow()` is true, otherwise downloads it for the next start. */
export async function updateOverTheAir(): Promise<void> {
  if (EnvConfig.DISABLE_CODE_PUSH) return;
  const startedAt = Date.now();
  const [checkError, update] = await to(overTheAirUpdates.check());
  if (checkError) return log(checkError.message);
  if (!update) return;

  await (mustInstallNow(update) ? immediateInstall : silentSync)(startedAt);
}
