import type { StartHttpMetric } from './types';

/** Adds each request to the browser's own performance timeline. */
export const startHttpMetric: StartHttpMetric = ({ url, method }) => {
  const start = performance.now();
  return {
    putAttribute: () => undefined,
    setResponseCode: () => undefined,
    stop: () => void performance.measure(`call ${method} ${url}`, { start }),
  };
};
