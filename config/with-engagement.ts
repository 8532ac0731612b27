/** Starts the MoEngage SDK in native code, before the JavaScript code runs, because the SDK requires that. */
import { AndroidConfig, withAndroidManifest, withAppDelegate, withMainApplication, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

interface Engagement {
  appId: string;
  /** Number of the MoEngage data centre that holds the account, starting at 1. */
  dataCenter: string;
}

const OTHER_PUSH = 'io.invertase.firebase.messaging.ReactNativeFirebaseMessaging';

interface Component {
  $: { 'android:name': string; 'tools:node'?: string };
}

const markRemoved = (components: Component[] = [], name: string): Component[] => [
  ...components.filter((component) => component.$['android:name'] !== name),
  { $: { 'android:name': name, 'tools:node': 'remove' } },
];

/**
 * Removes the message service and the message receiver of React Native Firebase. Android delivers push notifications to a single
 * service, which has to be MoEngage's. The receiver would start the app in the background for messages that no code handles.
 */
const withoutOtherPush: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.service = markRemoved(application.service, `${OTHER_PUSH}Service`);
    application.receiver = markRemoved(application.receiver, `${OTHER_PUSH}Receiver`);
    return project;
  });

// The SDK shows no notification unless both icons are set. The flags make a new notification replace the previous one, let back
// navigation return to the app after a tap on a notification, and show the large icon.
const androidCode = ({
  appId,
  dataCenter,
}: Engagement) => `    val messages = NotificationConfig(R.drawable.notification_icon, R.drawable.notification_large_icon, R.color.colorPrimary, false, true, true)
    val engagement = MoEngage.Builder(this, ${JSON.stringify(appId)}, DataCenter.DATA_CENTER_${dataCenter}).configureNotificationMetaData(messages)
    MoEInitializer.initializeDefaultInstance(applicationContext, engagement)`;

const iosCode = ({
  appId,
  dataCenter,
}: Engagement) => `    let engagement = MoEngageSDKConfig(appId: ${JSON.stringify(appId)}, dataCenter: .data_center_0${dataCenter})
    MoEngageInitializer.sharedInstance().initializeDefaultSDKConfig(engagement, andLaunchOptions: launchOptions ?? [:])`;

const ANDROID_IMPORTS = ['core.DataCenter', 'core.MoEngage', 'core.config.NotificationConfig', 'react.MoEInitializer']
  .map((name) => `import com.moengage.${name}`)
  .join('\n');

export const withEngagement: ConfigPlugin<Engagement> = (config, engagement) => {
  const started = withMainApplication(withoutOtherPush(config), (project) => {
    const source = insert(project.modResults.contents, { tag: 'engagement-import', after: /^package /, lines: ANDROID_IMPORTS });
    project.modResults.contents = insert(source, { tag: 'engagement', after: /^ +super\.onCreate\(\)$/, lines: androidCode(engagement) });
    return project;
  });
  return withAppDelegate(started, (project) => {
    const imports = 'import MoEngageSDK\nimport ReactNativeMoEngage';
    const source = insert(project.modResults.contents, { tag: 'engagement-import', after: /^import React$/, lines: imports });
    project.modResults.contents = insert(source, {
      tag: 'engagement',
      after: /^ +reactNativeFactory = factory$/,
      lines: iosCode(engagement),
    });
    return project;
  });
};
