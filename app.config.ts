import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { version } from './package.json';
import { build, environment } from './config/environments';
import { withEngagement } from './config/with-engagement';
import { withPayments } from './config/with-payments';

const LOCATION_REASON = 'Kelvaro uses your location to find the stores that deliver to your door.';
const CAMERA_REASON = 'Kelvaro uses your camera to show us what is wrong with a product that came.';

const font = (file: string) => `./assets/fonts/${file}.ttf`;
const weights = { 300: 'Orkney-Light', 400: 'Orkney-Regular', 500: 'Orkney-Medium', 700: 'Orkney-Bold' };
const iconFonts = { icomoon: 'icomoon', Ionicons: 'ionicons-subset' };
const fontFiles = [...Object.values(weights), ...Object.values(iconFonts)].map(font);
const androidFonts = [
  { fontFamily: 'Orkney', fontDefinitions: Object.entries(weights).map(([weight, file]) => ({ path: font(file), weight: Number(weight) })) },
  ...Object.entries(iconFonts).map(([fontFamily, file]) => ({ fontFamily, fontDefinitions: [{ path: font(file), weight: 400 }] })),
];

const config: ExpoConfig = {
  name: 'Kelvaro',
  slug: 'kelvaro',
  version,
  scheme: 'kelvaro',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/app/icon.png',
  // An update runs only on the native build that it was made for.
  runtimeVersion: { policy: 'fingerprint' },
  updates: {
    url: build.updatesUrl,
    checkAutomatically: 'NEVER',
    codeSigningCertificate: build.updateCertificate,
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  },
  android: {
    package: 'com.kelvaro.app',
    versionCode: build.number,
    allowBackup: false,
    googleServicesFile: build.googleServicesAndroid,
    adaptiveIcon: { foregroundImage: './assets/app/adaptive-icon.png', backgroundColor: '#FFFFFF' },
    // Invoices go into the downloads, for which Android 9 and older ask.
    permissions: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'POST_NOTIFICATIONS', 'VIBRATE', 'WRITE_EXTERNAL_STORAGE'],
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [
          { scheme: 'https', host: `*.${build.webDomain}` },
          { scheme: 'https', host: build.shortLinkDomain },
        ],
      },
    ],
  },
  ios: {
    bundleIdentifier: 'com.kelvaro.app',
    buildNumber: String(build.number),
    entitlements: {
      'aps-environment': environment.IS_DEV_ENV ? 'development' : 'production',
      'com.apple.developer.in-app-payments': [build.applePayMerchant],
    },
    googleServicesFile: build.googleServicesIos,
    associatedDomains: [`applinks:*.${build.webDomain}`, `applinks:${build.shortLinkDomain}`],
    infoPlist: {
      UIBackgroundModes: ['remote-notification'],
      ITSAppUsesNonExemptEncryption: false,
      // iOS ends an app that asks without this text.
      NSUserTrackingUsageDescription: 'Kelvaro uses this to learn which of its advertisements brought you here.',
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/app/favicon.png' },
  plugins: [
    ['expo-build-properties', { ios: { useFrameworks: 'static' }, android: { extraMavenRepos: ['https://maven.juspay.in/jp-build-packages/hyper-sdk/'] } }],
    ['expo-splash-screen', { image: './assets/app/splash.png', imageWidth: 200, backgroundColor: '#FFFFFF' }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-font', { android: { fonts: androidFonts }, ios: { fonts: fontFiles } }],
    [
      'expo-location',
      {
        locationWhenInUsePermission: LOCATION_REASON,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: false,
      },
    ],
    ['expo-image-picker', { cameraPermission: CAMERA_REASON, microphonePermission: false, photosPermission: false }],
    [
      'react-native-maps',
      { androidGoogleMapsApiKey: build.googleMapsKeyAndroid, iosGoogleMapsApiKey: build.googleMapsKeyIos },
    ],
    // Its Swift packages do not go with static frameworks.
    ['@react-native-firebase/app', { ios: { disableSPM: true } }],
    '@react-native-firebase/messaging',
    '@react-native-firebase/perf',
    ['@sentry/react-native', { url: build.crashReportUrl, organization: build.crashReportOrganisation, project: build.crashReportProject }],
  ],
  extra: { env: environment, staticUrl: build.staticUrl, webDomain: build.webDomain, shortLinkDomain: build.shortLinkDomain },
};

const { DISABLE_TRACKING, MOENGAGE_APP_ID } = environment;
const payable = withPayments(config, { clientId: 'kelvaro' });
export default DISABLE_TRACKING
  ? payable
  : withEngagement(payable, { appId: MOENGAGE_APP_ID, dataCenter: build.engagementDataCenter });
