interface LoggedEvent {
  /** The kind of SDK that would receive the event in a native app, such as `analytics`. */
  sink: string;
  name: string;
  payload?: unknown;
}

declare global {
  interface Window {
    __KELVARO_EVENTS__?: LoggedEvent[];
  }
}

const MAX_EVENTS = 1000;

/** Logs an event that a native SDK would receive. The end-to-end tests in `journeys` read this log. */
export function recordEvent(sink: string, name: string, payload?: unknown): void {
  const log = (window.__KELVARO_EVENTS__ ??= []);
  log.push({ sink, name, payload });
  if (log.length > MAX_EVENTS) log.shift();
}

/** Reports an event that would be lost in a native app. The console error makes the end-to-end test fail. */
export function reportDroppedEvent(sink: string, name: string, reason: string): void {
  // oxlint-disable-next-line no-console -- end-to-end tests fail on console errors
  console.error(`${sink} drops "${name}": ${reason}`);
}

/** Returns a recorder for an SDK that drops all events before its start. */
export function createEventRecorder(sink: string) {
  let hasStarted = false;
  return (name: string, payload?: unknown): void => {
    if (name === 'start') hasStarted = true;
    if (hasStarted) recordEvent(sink, name, payload);
    else reportDroppedEvent(sink, name, 'it has not started yet');
  };
}
