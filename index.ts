import { registerRootComponent } from 'expo';

import { App } from '@/navigation/app';

registerRootComponent(App);
