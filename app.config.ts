import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { version } from './package.json';
import { build, environment } from './config/environments';
import { withAndroidProject } from './config/with-android-project';
import { withEngagement } from './config/with-engagement';
import { withPayments } from './config/with-payments';
import { withXcodeSettings } from './config/with-xcode-settings';

const LOCATION_REASON = 'Kelvaro uses your location to find the stores that deliver to your door.';
const CAMERA_REASON = 'Kelvaro uses your camera to add photos when you report an issue with an order.';
// The app never asks for these permissions, but some packages contain code that could. The App Store
// rejects such an app without these texts.
const FACE_REASON = 'Kelvaro uses Face ID to protect your account.';
const PHOTOS_REASON = 'Kelvaro uses your photos when you report an issue with an order.';
const MOTION_REASON = 'Kelvaro uses motion data to find your delivery location more precisely.';

const UPI_APPS = ['tez', 'phonepe', 'paytmmp'];
const FIREBASE_PODS = ['RNFBApp', 'RNFBAnalytics', 'RNFBMessaging', 'RNFBPerf', 'RNFBRemoteConfig'];

const font = (file: string) => `./assets/fonts/${file}.ttf`;
const weights = { 300: 'Orkney-Light', 400: 'Orkney-Regular', 500: 'Orkney-Medium', 700: 'Orkney-Bold' };
const iconFonts = { icomoon: 'icomoon', Ionicons: 'ionicons-subset' };
const fontFiles = [...Object.values(weights), ...Object.values(iconFonts)].map(font);
const androidFonts = [
  {
    fontFamily: 'Orkney',
    fontDefinitions: Object.entries(weights).map(([weight, file]) => ({ path: font(file), weight: Number(weight) })),
  },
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
  primaryColor: '#3C8031',
  // An over-the-air update only runs in builds with the same native code.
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
    // Android 9 and older need WRITE_EXTERNAL_STORAGE to save invoices in the Downloads folder.
    permissions: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'POST_NOTIFICATIONS', 'VIBRATE', 'WRITE_EXTERNAL_STORAGE'],
    // Only the development menu needs to draw over other apps.
    blockedPermissions: ['SYSTEM_ALERT_WINDOW'],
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
      // Builds installed directly on an iPhone only accept "development". The export for the App Store sets its own value.
      'aps-environment': 'development',
      'com.apple.developer.in-app-payments': [build.applePayMerchant],
    },
    googleServicesFile: build.googleServicesIos,
    associatedDomains: [`applinks:*.${build.webDomain}`, `applinks:${build.shortLinkDomain}`],
    infoPlist: {
      UIBackgroundModes: ['remote-notification'],
      ITSAppUsesNonExemptEncryption: false,
      // iOS terminates an app that asks for tracking permission without this text.
      NSUserTrackingUsageDescription: 'Kelvaro uses this to measure which of its ads brought you to the app.',
      // Without these URL schemes, iOS does not let the app see if a payment app or the App Store is available.
      LSApplicationQueriesSchemes: [...UPI_APPS, 'itms-apps'],
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/app/favicon.png' },
  plugins: [
    [
      'expo-build-properties',
      {
        // Apps built with Xcode 27 quit at launch if they don't support scenes.
        ios: { useFrameworks: 'static', forceStaticLinking: FIREBASE_PODS, enableSceneSupport: true },
        android: { extraMavenRepos: ['https://maven.juspay.in/jp-build-packages/hyper-sdk/'] },
      },
    ],
    ['expo-splash-screen', { image: './assets/app/splash.png', imageWidth: 200, backgroundColor: '#FFFFFF' }],
    ['expo-secure-store', { faceIDPermission: FACE_REASON }],
    ['expo-font', { android: { fonts: androidFonts }, ios: { fonts: fontFiles } }],
    [
      'expo-location',
      {
        locationWhenInUsePermission: LOCATION_REASON,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: MOTION_REASON,
      },
    ],
    ['expo-image-picker', { cameraPermission: CAMERA_REASON, microphonePermission: false, photosPermission: PHOTOS_REASON }],
    ['react-native-maps', { androidGoogleMapsApiKey: build.googleMapsKeyAndroid, iosGoogleMapsApiKey: build.googleMapsKeyIos }],
    // Firebase's Swift packages don't work with static frameworks.
    ['@react-native-firebase/app', { ios: { disableSPM: true } }],
    // The plugin always refers to an icon named "notification_icon", whatever this value is. The file is in assets/android-resources.
    ['@react-native-firebase/messaging', { android: { notificationIcon: 'notification_icon' } }],
    '@react-native-firebase/perf',
    ['@sentry/react-native', { url: build.crashReportUrl, organization: build.crashReportOrganisation, project: build.crashReportProject }],
  ],
  extra: {
    env: environment,
    staticUrl: build.staticUrl,
    webDomain: build.webDomain,
    shortLinkDomain: build.shortLinkDomain,
    paymentClientId: build.paymentClientId,
  },
};

const { DISABLE_TRACKING, MOENGAGE_APP_ID } = environment;
const project = withXcodeSettings(
  withAndroidProject(withPayments(config, { clientId: build.paymentClientId }), { resources: 'assets/android-resources' }),
);
export default DISABLE_TRACKING ? project : withEngagement(project, { appId: MOENGAGE_APP_ID, dataCenter: build.engagementDataCenter });
