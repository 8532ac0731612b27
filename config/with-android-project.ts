/** What packages for Android want of the project, and have no plug-in for. */
import { cpSync } from 'node:fs';
import { join } from 'node:path';

import { AndroidConfig, withAndroidManifest, withDangerousMod, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

const withResources: ConfigPlugin<{ folder: string }> = (config, { folder }) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest;
      cpSync(join(projectRoot, folder), join(platformProjectRoot, 'app/src/main/res'), { recursive: true });
      return project;
    },
  ]);

/** A payment kit that says otherwise about backups would end the build. */
const withOwnBackups: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$['tools:replace'] = 'android:allowBackup';
    return project;
  });

/** Some packages would be compiled for an older Android than the libraries that they use, which ends the build. */
const SAME_ANDROID = `subprojects {
  afterEvaluate { part ->
    if (part.plugins.hasPlugin('com.android.library')) part.android.compileSdkVersion(rootProject.ext.compileSdkVersion)
  }
}`;

export const withAndroidProject: ConfigPlugin<{ resources: string }> = (config, { resources }) =>
  withProjectBuildGradle(withOwnBackups(withResources(config, { folder: resources })), (project) => {
    // Before the next plug-in, which sets the packages up.
    const place = { tag: 'same-android', after: /^apply plugin: "expo-root-project"$/ };
    project.modResults.contents = insert(project.modResults.contents, { ...place, lines: SAME_ANDROID });
    return project;
  });
