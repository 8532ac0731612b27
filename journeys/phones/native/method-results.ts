/**
 * Return values of the native methods, and constants and classes of the native modules. A new module needs an entry only if
 * the app depends on one of these values.
 */
import { randomFillSync } from 'node:crypto';

import { version } from '../../../package.json';

import type { Engine } from './engine';
import { SharedObject, SharedRef, makeFetchModule } from './expo';
import type { MethodResults } from './modules';
import { WINDOW } from './native-views';
import type { Network } from './network';
import type { System } from './package-methods';

const APP = { appName: 'Kelvaro', appVersion: version, buildNumber: '1', bundleId: 'com.kelvaro.app' };
/**
 * Sizes here are in density-independent units. The scale of 2 must agree with the factor in
 * `PIXELS`, because `DeviceInfo` reports both for the same window.
 */
const SCREEN = { ...WINDOW, scale: 2, fontScale: 1 };
/**
 * The same window in physical pixels: 390 × 844 becomes 780 × 1688. Android counts 160 dpi as
 * scale 1, so scale 2 gives 320.
 */
const PIXELS = { width: WINDOW.width * 2, height: WINDOW.height * 2, scale: 2, fontScale: 1, densityDpi: 320 };
const FIREBASE_APP = {
  appConfig: { name: '[DEFAULT]' },
  options: { apiKey: 'a', appId: '1:1:android:1', messagingSenderId: '1', projectId: 'kelvaro' },
};

export interface ModuleContext {
  engine: Engine;
  system: System;
  network: Network;
  /** The app config of the build. */
  manifest: object;
  /**
   * Receives what the app passes to `ExceptionsManager.reportException`.
   */
  onException: (exception: { message: string }) => void;
}

/** Returns the Remote Config values of the mock server in the format of Firebase. */
async function fetchRemoteConfig(network: Network) {
  // `callMockServer` throws on an error status, so `activate` then fails instead of returning
  // empty values.
  const flags = (await network.callMockServer('/remote-config')) as Record<string, unknown>;
  // Each value becomes a string whatever its type: `{ dark: true }` turns into `{ dark: { value:
  // 'true', source: 'remote' } }`.
  const values = Object.fromEntries(Object.entries(flags).map(([name, value]) => [name, { value: String(value), source: 'remote' }]));
  return { result: true, constants: { lastFetchTime: 1, lastFetchStatus: 'success', fetchTimeout: 60, minimumFetchInterval: 0, values } };
}

/**
 * Keys must match module and method names found in the packages. `addMethods` throws if a function
 * here has no such method, while other entries become constants. Functions run on each call, so
 * `activate` requests the flags again every time.
 */
export const reactNativeResults = ({ engine, system, network, onException }: ModuleContext): MethodResults => ({
  PlatformConstants:
    system === 'android'
      ? { Version: 35, Release: '15', uiMode: 'normal' }
      : { osVersion: '18.0', systemName: 'iOS', interfaceIdiom: 'phone' },
  DeviceInfo: { Dimensions: { window: SCREEN, screen: SCREEN, windowPhysicalPixels: PIXELS, screenPhysicalPixels: PIXELS } },
  SourceCode: { scriptURL: 'file:///assets/index.bundle' },
  AppState: { initialAppState: 'active', getCurrentAppState: (callback: (state: object) => void) => callback({ app_state: 'active' }) },
  Appearance: { getColorScheme: () => 'light' },
  ExceptionsManager: { reportException: onException },
  NativeMicrotasksCxx: { queueMicrotask: engine.global.queueMicrotask },
  ImageLoader: { getSize: () => (system === 'android' ? { width: 320, height: 240 } : [320, 240]) },
  // If the time stayed at 0, React Native would treat every list as still scrolling, and lists would capture all touches.
  NativePerformanceCxx: { now: () => performance.now() },
  RNCSafeAreaContext: { initialWindowMetrics: { frame: { x: 0, y: 0, ...WINDOW }, insets: { top: 24, right: 0, bottom: 24, left: 0 } } },
  RNDeviceInfo: { ...APP, getUniqueIdSync: () => 'simulated-device', isLocationEnabled: () => true },
  NativeRNFBTurboApp: { NATIVE_FIREBASE_APPS: [FIREBASE_APP], FIREBASE_RAW_JSON: '{}' },
  NativeRNFBTurboConfig: { activate: () => fetchRemoteConfig(network) },
  WorkletsModule: { installTurboModule: () => true },
  ReanimatedModule: { installTurboModule: () => true },
  RNGestureHandlerModule: { install: () => true },
});

/**
 * Stored secrets last as long as the `secrets` map: without an argument each call starts empty,
 * and passing the same map again keeps them. The classes among the entries must remain real
 * `class` declarations, because `addMethods` recognises them by their source text and would reject
 * them as unknown methods otherwise.
 */
export const expoResults = ({ network, manifest }: ModuleContext, secrets = new Map<string, string>()): MethodResults => ({
  ExponentConstants: { manifest: JSON.stringify(manifest), executionEnvironment: 'bare', statusBarHeight: 24 },
  ExpoUpdates: { isEmbeddedLaunch: true, isUsingEmbeddedAssets: true, isEnabled: true, manifestString: '{}', initialContext: {} },
  ExpoCrypto: { getRandomValues: (numbers: Uint8Array) => void randomFillSync(numbers) },
  ExpoSecureStore: {
    // A missing key gives null rather than the undefined of `Map.get`.
    getValueWithKeySync: (key: string) => secrets.get(key) ?? null,
    // The value comes before the key here, the reverse of `Map.set`.
    setValueWithKeySync: (value: string, key: string) => void secrets.set(key, value),
  },
  ExpoAsset: { downloadAsync: (url: string) => url },
  ExpoFontLoader: { getLoadedFonts: () => [] },
  ExpoFetchModule: makeFetchModule(network),
  ExpoImage: { Image: SharedRef },
  ExpoVideo: { VideoPlayer: SharedObject, VideoThumbnail: SharedRef },
  ExpoCryptoAES: { EncryptionKey: SharedObject, SealedData: SharedObject },
});
