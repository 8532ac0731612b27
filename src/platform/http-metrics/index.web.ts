import type { StartHttpMetric } from './types';

/** The browser's own timeline shows the calls. */
export const startHttpMetric: StartHttpMetric = ({ url, method }) => {
  const start = performance.now();
  return {
    putAttribute: () => undefined,
    setResponseCode: () => undefined,
    stop: () => void performance.measure(`call ${method} ${url}`, { start }),
  };
};
