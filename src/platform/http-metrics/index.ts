import { getPerformance, httpMetric } from '@react-native-firebase/perf';

import type { StartHttpMetric } from './types';

/** The service throws at a longer one. */
const LONGEST_ATTRIBUTE = 100;

export const startHttpMetric: StartHttpMetric = ({ url, method, path }) => {
  const metric = httpMetric(getPerformance(), url, method);
  metric.putAttribute('path', path.slice(0, LONGEST_ATTRIBUTE));
  void metric.start();
  return {
    putAttribute: (name, value) => metric.putAttribute(name, value),
    setResponseCode: (status) => metric.setHttpResponseCode(status),
    stop: () => void metric.stop(),
  };
};
