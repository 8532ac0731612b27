// These stay first: the browser build makes scripts of them, with what they need, that run before the rest.
import '@/features/launch/early-calls';
import '@/platform/screen-kit';
import '@/design-system/page-styles';

import { registerRootComponent } from 'expo';

import { App } from '@/navigation/app';
import { appStartMetrics } from '@/navigation/app-start-metrics';
import { initSentry } from '@/navigation/crash-reporting';
import { crashReports } from '@/platform/crash-reports';
import { splash } from '@/platform/splash';

splash.keep();
void initSentry();
appStartMetrics.recordAppStart();
registerRootComponent(crashReports.wrapRoot(App));
