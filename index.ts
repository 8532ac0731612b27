// Keep these imports first and in this order: the browser build moves them into scripts that run before the rest
// (see scripts/lib/first-page.mjs).
import '@/features/launch/early-requests';
import '@/platform/react-modules';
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
