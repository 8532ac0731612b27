import { getPerformance, httpMetric } from '@react-native-firebase/perf';

import type { StartHttpMetric } from './types';

export const startHttpMetric: StartHttpMetric = ({ url, method, path }) => {
  const metric = httpMetric(getPerformance(), url, method);
  metric.putAttribute('path', path);
  void metric.start();
  return {
    putAttribute: (name, value) => metric.putAttribute(name, value),
    setResponseCode: (status) => metric.setHttpResponseCode(status),
    stop: () => void metric.stop(),
  };
};
