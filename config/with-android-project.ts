/** What packages for Android want of the project, and have no plug-in for. */
import { cpSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, withProjectBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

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

export const withAndroidProject: ConfigPlugin<{ resources: string }> = (config, { resources }) =>
  withProjectBuildGradle(withResources(config, { folder: resources }), (project) => {
    // The package that reads codes from messages would be compiled for an older Android than those that it uses.
    const lines = 'ext.OtpVerify_compileSdkVersion = compileSdkVersion';
    project.modResults.contents = insert(project.modResults.contents, { tag: 'sms-codes', after: /^apply plugin: "expo-root-project"$/, lines });
    return project;
  });
