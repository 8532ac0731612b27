/*
 * Checks how experiments and feature flags interpret Remote Config values, including malformed
 * ones, defaults and errors of the SDK. Most tests replace `getText`, the method that supplies the
 * raw text, while one goes through defaults, fetch and activation. The active experiment is kept
 * in a module variable that lasts from test to test, so the order of the steps matters.
 */
import { remoteConfig } from '@/platform/remote-config';

import { Experiment, Experiments } from './experiment';
import { FirebaseAnalytics } from './firebase';
import { remoteConfigDefaults, Experiment as Switches } from './feature-flags';

const { geoLocationOnboarding } = Experiments;
const KEY = 'geo_location_onboarding';

beforeEach(() => jest.restoreAllMocks());

// "0" and "null" are valid JSON but not objects, so the variant is empty. "<html>" isn't JSON, so
// the raw text is the variant. Numbers and texts are equivalent: 1 and "1" both match. The last
// row shows that `isNewVariant` ignores `active`.
test.each([
  ['0', { active: false, variant: '', isNew: false }],
  ['', { active: false, variant: '', isNew: false }],
  ['<html>', { active: false, variant: '<html>', isNew: false }],
  ['null', { active: false, variant: '', isNew: false }],
  ['{"active":1,"variant":1}', { active: true, variant: '1', isNew: true }],
  ['{"active":"1","variant":"0"}', { active: true, variant: '0', isNew: false }],
  ['{"active":0,"variant":1}', { active: false, variant: '1', isNew: true }],
])("the Remote Config value '%s' gives an experiment the state %j", (text, { active, variant, isNew }) => {
  jest.spyOn(remoteConfig, 'getText').mockReturnValue(text);
  expect(geoLocationOnboarding.isActive()).toBe(active);
  expect(geoLocationOnboarding.getVariant()).toBe(variant);
  expect(geoLocationOnboarding.isNewVariant()).toBe(isNew);
});

test('getActiveExperiment returns the last experiment that was active when it started', () => {
  const started = jest.spyOn(FirebaseAnalytics, 'trackEvent').mockReturnValue(undefined);
  const value = jest.spyOn(remoteConfig, 'getText').mockReturnValue('{"active":0,"variant":1}');

  geoLocationOnboarding.startExperiment();
  // Holds only if no earlier test in this file has started an active experiment, since nothing
  // resets the stored one.
  expect(Experiment.getActiveExperiment()).toBeNull();

  value.mockReturnValue('{"active":1,"variant":1}');
  geoLocationOnboarding.startExperiment();
  expect(Experiment.getActiveExperiment()).toEqual({ name: KEY, variant: '1' });

  // Starting an inactive experiment doesn't clear the stored one, so the result remains variant
  // "1" and not "0".
  value.mockReturnValue('{"active":0,"variant":0}');
  geoLocationOnboarding.startExperiment();
  expect(Experiment.getActiveExperiment()).toEqual({ name: KEY, variant: '1' });
  // The event is sent on each start, even for the two starts where the experiment was inactive.
  expect(started.mock.calls).toEqual([['geo_location_onboard'], ['geo_location_onboard'], ['geo_location_onboard']]);
});

test('each feature flag has its default value until Remote Config has been fetched and activated', async () => {
  remoteConfig.setDefaults(remoteConfigDefaults);
  expect(remoteConfigDefaults[KEY]).toBe('0');
  const on = {
    verticalNav: Switches.verticalNav.canShowVerticalNav(),
    editCart: Switches.editCart.isNewVariant(),
    orderRetryTimer: Switches.orderRetryTimer.isNewVariant(),
    deliverySlotGrid: Switches.deliverySlotGrid.isNewVariant(),
    codePush: Switches.codePush.canDoImmediateInstall(),
    mapExperiment: Switches.mapExperiment.isNewVariant(),
    compactCartCard: Switches.compactCartCard.isNewVariant(),
    typeSense: Switches.typeSense.isNewVariant(),
  };
  // Keeps only the names of the flags that are on, so a failure shows directly which default has
  // changed.
  expect(Object.entries(on).flatMap(([name, isOn]) => (isOn ? name : []))).toEqual(['verticalNav', 'editCart', 'orderRetryTimer']);

  const response = { ok: true, json: async () => ({ type_sense: '1', edit_cart_experiment: 0 }) };
  const fetched = jest.fn().mockResolvedValue(response);
  Object.assign(globalThis, { fetch: fetched });
  await remoteConfig.fetch('http://shop/remote-config');
  expect(fetched).toHaveBeenCalledWith('http://shop/remote-config');
  // Fetching alone changes nothing; the new value applies only after `activate()`.
  expect(Switches.typeSense.isNewVariant()).toBe(false);
  await remoteConfig.activate();
  expect(Switches.typeSense.isNewVariant()).toBe(true);
  expect(Switches.editCart.isNewVariant()).toBe(false);
  // The response doesn't contain this flag, so its default remains in force after the activation.
  expect(Switches.verticalNav.canShowVerticalNav()).toBe(true);
});

test('a feature flag is off if the Remote Config SDK throws', () => {
  jest.spyOn(remoteConfig, 'getText').mockImplementation(() => {
    throw new Error('not configured');
  });
  // This flag is on by default, so `false` here results from the error and not from a default
  // value.
  expect(Switches.verticalNav.canShowVerticalNav()).toBe(false);
  expect(geoLocationOnboarding.isNewVariant()).toBe(false);
});
