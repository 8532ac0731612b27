import { isRecord } from '@/core/records/server-values';

import { FirebaseAnalytics } from './firebase';
import { getRemoteConfigText } from './remote-config-text';

interface ActiveExperiment {
  name: string;
  variant: string;
}

interface ExperimentSettings {
  remoteConfigName: string;
  defaultVariant?: string;
  newVariant?: string;
  initiateEvent?: string;
}

/**
 * The last experiment that was active when `startExperiment()` was called. Events to MoEngage, Adjust and Tarvik include it, except
 * for Adjust events that contain another experiment.
 */
let activeExperiment: ActiveExperiment | null = null;

/**
 * An experiment whose Remote Config value is a JSON object with `active` and `variant`. The value is read on each call, so
 * that newly activated values apply immediately.
 */
export class Experiment {
  private readonly remoteConfigName: string;
  private readonly defaultVariant: string;
  private readonly newVariant: string;
  private readonly initiateEvent: string;

  constructor({ remoteConfigName, defaultVariant = '0', newVariant = '1', initiateEvent = '' }: ExperimentSettings) {
    this.remoteConfigName = remoteConfigName;
    this.defaultVariant = defaultVariant;
    this.newVariant = newVariant;
    this.initiateEvent = initiateEvent;
  }

  static getActiveExperiment(): ActiveExperiment | null {
    return activeExperiment;
  }

  getRemoteConfigName(): string {
    return this.remoteConfigName;
  }

  getDefaultValue(): string {
    return this.defaultVariant;
  }

  getRemoteConfigValue(): string {
    return getRemoteConfigText(this.remoteConfigName);
  }

  getVariant(): string {
    const value = parse(this.getRemoteConfigValue());
    if (value === undefined) return this.getRemoteConfigValue();
    return isRecord(value) ? String(value.variant ?? '') : '';
  }

  isNewVariant(): boolean {
    return this.getVariant() === this.newVariant;
  }

  isActive(): boolean {
    const value = parse(this.getRemoteConfigValue());
    return isRecord(value) && String(value.active) === '1';
  }

  startExperiment(): void {
    if (this.isActive()) activeExperiment = { name: this.remoteConfigName, variant: this.getVariant() };
    FirebaseAnalytics.trackEvent(this.initiateEvent);
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export const Experiments = {
  geoLocationOnboarding: new Experiment({
    remoteConfigName: 'geo_location_onboarding',
    initiateEvent: 'geo_location_onboard',
  }),
};
