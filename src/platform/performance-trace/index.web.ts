import { recordEvent } from '@/platform/event-log';

import type { StartTrace } from './types';

export const startTrace: StartTrace = (name) => {
  const startedAt = performance.now();
  const attributes: Record<string, string> = {};
  return {
    putAttribute: (key, value) => void (attributes[key] = value),
    stop: () => recordEvent('trace', name, { ...attributes, duration: performance.now() - startedAt }),
  };
};
