/*
 * Wraps Remote Config keys in small objects of functions, so that callers ask a flag by method
 * name instead of comparing strings. A flag stores just its key and default; its value is read
 * through `getRemoteConfigText` at each call. The flags also feed `remoteConfigDefaults`, where
 * their keys and defaults are listed before those of `Experiments`, so for a key in both lists the
 * default from `Experiments` wins.
 */
import { Experiments } from './experiment';
import { FirebaseAnalytics } from './firebase';
import { getRemoteConfigText } from './remote-config-text';

interface MethodNames<Variant extends string, Test extends string, Start extends string> {
  variant: Variant;
  test: Test;
  start?: Start;
  event?: string;
}

/**
 * Without `start`, the type `Start` becomes `never`, and a `Record` with no keys adds no method.
 * Calling a start method on `orderRetryTimer` is therefore a type error.
 */
type FeatureFlag<Variant extends string, Test extends string, Start extends string> = Record<
  'getExperimentName' | 'getDefaultValue' | Variant,
  () => string
> &
  Record<Test, () => boolean> &
  Record<Start, () => void>;

/**
 * Creates a feature flag that is on if its Remote Config value is "1". The last argument contains the names of the flag's methods:
 * `variant` returns the value, `test` checks whether the flag is on, and `start` logs `event`.
 */
function createFeatureFlag<Variant extends string, Test extends string, Start extends string = never>(
  key: string,
  defaultValue: string,
  { variant, test, start, event = '' }: MethodNames<Variant, Test, Start>,
): FeatureFlag<Variant, Test, Start> {
  // The cast is needed because TypeScript gives computed keys of a generic type an index signature
  // and so loses the method names. If `start` is missing, the last spread adds nothing, which
  // matches the type.
  return {
    getExperimentName: () => key,
    getDefaultValue: () => defaultValue,
    [variant]: () => getRemoteConfigText(key),
    [test]: () => getRemoteConfigText(key) === '1',
    ...(start && { [start]: () => FirebaseAnalytics.trackEvent(event) }),
  } as FeatureFlag<Variant, Test, Start>;
}

const featureFlags = {
  verticalNav: createFeatureFlag('vertical_nav_experiment_v2', '1', {
    variant: 'getVariant',
    test: 'canShowVerticalNav',
    start: 'startExperiment',
    event: 'start_vertical_nav_experiment_v2',
  }),
  editCart: createFeatureFlag('edit_cart_experiment', '1', {
    variant: 'getEditCartVariant',
    test: 'isNewVariant',
    start: 'trackEditCartExperiment',
    event: 'edit_cart_view',
  }),
  orderRetryTimer: createFeatureFlag('order_retry_timer', '1', {
    variant: 'getOrderRetryTimerVariant',
    test: 'isNewVariant',
  }),
  deliverySlotGrid: createFeatureFlag('delivery_slot_grid_ui', '0', {
    variant: 'getDeliverySlotGridVariant',
    test: 'isNewVariant',
    start: 'trackDeliverySlotGridExperiment',
    event: 'delivery_slot_grid_ui',
  }),
  codePush: createFeatureFlag('codepush_experiment', '0', {
    variant: 'getVariant',
    test: 'canDoImmediateInstall',
    start: 'startExperiment',
    event: 'start_codepush_experiment',
  }),
  mapExperiment: createFeatureFlag('force_geolocation_on_address_select', '0', {
    variant: 'getMapExperimentVariant',
    test: 'isNewVariant',
    start: 'trackMapExperiment',
    event: 'force_geolocation_on_address_select',
  }),
  compactCartCard: createFeatureFlag('compact_cart_card', '0', {
    variant: 'getCompactCartCardVariant',
    test: 'isNewVariant',
    start: 'trackCompactCartCardExperiment',
    event: 'compact_cart_card',
  }),
  typeSense: createFeatureFlag('type_sense', '0', {
    variant: 'getTypeSenseVariant',
    test: 'isNewVariant',
    start: 'trackTypeSense',
    event: 'type_sense',
  }),
};

/**
 * This `getVariant` needs the Remote Config key as an argument, whereas `verticalNav.getVariant`
 * and `codePush.getVariant` read their own key.
 */
export const Experiment = { ...featureFlags, getVariant: getRemoteConfigText };

/** The default Remote Config values by key. They apply to each key without an activated value from the server. */
export const remoteConfigDefaults: Readonly<Record<string, string>> = Object.fromEntries([
  ...Object.values(featureFlags).map((entry) => [entry.getExperimentName(), entry.getDefaultValue()]),
  ...Object.values(Experiments).map((entry) => [entry.getRemoteConfigName(), entry.getDefaultValue()]),
]);
