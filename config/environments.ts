/**
 * Returns an environment variable of the build, or the default. The default URLs of the company's servers have `.example` domains.
 * Nobody can register such a domain and receive the app's requests.
 */
const setting = (name: string, defaultValue: string): string => process.env[name] || defaultValue;

const apiUrl = setting('KELVARO_API_URL', 'https://api.kelvaro.example/');
const developmentUrl = setting('KELVARO_DEVELOPMENT_URL', 'https://dev.kelvaro.example/');

const crashReportHost = setting('KELVARO_CRASH_REPORT_HOST', 'crash.kelvaro.example');
const crashReports = (key: string, project: number) => `https://${key}@${crashReportHost}/${project}`;

const production = {
  WEBSITE_URL: setting('KELVARO_WEBSITE_URL', 'https://www.kelvaro.example/'),
  API_URL: apiUrl,
  TARVIK_URL: apiUrl,
  DISABLE_TRACKING: false,
  DISABLE_CODE_PUSH: false,
  IS_DEV_ENV: false,
  /** Identifies the app to Adjust. Not a secret: every installed app contains it. */
  ADJUST_APP_TOKEN: setting('KELVARO_ATTRIBUTION_APP_TOKEN', 'q7tz3mw2rk8d'),
  MOENGAGE_APP_ID: setting('KELVARO_ENGAGEMENT_APP_ID', 'R4WQ8ZLMC2VB6NXT3HDP5SAF'),
  SENTRY_DSN: setting('KELVARO_CRASH_REPORT_DSN', crashReports('9b2d7f1c3e8a0d5b6f4c2a9e7d1b3f80', 7)),
  CLARITY_PROJECT_ID: setting('KELVARO_RECORDING_PROJECT_ID', 'wq3nzr8xkd'),
  DISABLE_CLARITY: false,
  /** ID of the app in the App Store. */
  APP_STORE_ID: setting('KELVARO_APP_STORE_ID', '1000000000'),
  /** Base URL of Facebook, where customers can share recipes. */
  FACEBOOK_URL: setting('KELVARO_FACEBOOK_URL', 'https://www.facebook.com/'),
  OLA_MAPS_SCRIPT_URL: setting('KELVARO_OLA_MAPS_SCRIPT_URL', 'https://unpkg.com/olamaps-web-sdk@1.1.2/dist/olamaps-web-sdk.umd.js'),
  OLA_MAPS_SCRIPT_DIGEST: setting(
    'KELVARO_OLA_MAPS_SCRIPT_DIGEST',
    'sha384-LmGs+NV2tRaH6hWX6NTg6+sLj/TmwQk1bgE2ei4ZqPsmn9S2n6MExei/1CYE16Ij',
  ),
};

const development: typeof production = {
  ...production,
  WEBSITE_URL: developmentUrl,
  TARVIK_URL: `${developmentUrl}tarvik/`,
  DISABLE_TRACKING: true,
  DISABLE_CODE_PUSH: true,
  IS_DEV_ENV: true,
  SENTRY_DSN: setting('KELVARO_CRASH_REPORT_DSN', crashReports('5f0a9e2b7d41c6083e9fa1b2c7d0e4f6', 6)),
  CLARITY_PROJECT_ID: '',
  DISABLE_CLARITY: true,
};

type Environment = typeof production;

export const environment: Environment = process.env.KELVARO_ENV === 'development' ? development : production;

export const build = {
  /** Must be new for each build that is uploaded, because an app store may reject a number that was used before. */
  number: Number(setting('KELVARO_BUILD_NUMBER', '1')),
  /** Base URL of images and static pages. */
  staticUrl: setting('KELVARO_STATIC_URL', 'https://static.kelvaro.example/'),
  webDomain: setting('KELVARO_WEB_DOMAIN', 'kelvaro.example'),
  /** Domain of attribution links. On a subdomain of `webDomain`, the app would treat these links as pages of the website. */
  shortLinkDomain: setting('KELVARO_SHORT_LINK_DOMAIN', 'kelvaro-go.example'),
  updatesUrl: setting('KELVARO_UPDATES_URL', 'https://updates.kelvaro.example/manifest'),
  updateCertificate: setting('KELVARO_UPDATE_CERTIFICATE', './config/update-signing.pem'),
  engagementDataCenter: setting('KELVARO_ENGAGEMENT_DATA_CENTER', '1'),
  crashReportUrl: `https://${crashReportHost}/`,
  crashReportOrganisation: setting('KELVARO_CRASH_REPORT_ORGANISATION', 'kelvaro'),
  crashReportProject: setting('KELVARO_CRASH_REPORT_PROJECT', 'app'),
  googleServicesAndroid: setting('KELVARO_GOOGLE_SERVICES_JSON', './config/google-services.json'),
  googleMapsKeyAndroid: setting('KELVARO_GOOGLE_MAPS_KEY_ANDROID', 'no-key'),
  googleMapsKeyIos: setting('KELVARO_GOOGLE_MAPS_KEY_IOS', 'no-key'),
  /** The company's client ID for the Juspay SDK, which loads the payment screens for this ID. */
  paymentClientId: setting('KELVARO_PAYMENT_CLIENT_ID', 'kelvaro'),
  applePayMerchant: setting('KELVARO_APPLE_PAY_MERCHANT', 'merchant.com.kelvaro.app'),
  googleServicesIos: setting('KELVARO_GOOGLE_SERVICES_PLIST', './config/GoogleService-Info.plist'),
};
