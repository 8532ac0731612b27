import { getPerformance, trace } from '@react-native-firebase/perf';

import type { StartTrace } from './types';

export const startTrace: StartTrace = (name) => {
  const running = trace(getPerformance(), name);
  running.start();
  return running;
};
