interface LoggedEvent {
  /** The service that would have been told. */
  sink: string;
  name: string;
  payload?: unknown;
}

declare global {
  interface Window {
    __KELVARO_EVENTS__?: LoggedEvent[];
  }
}

const MOST_EVENTS = 1000;

/** Stands in for the services that only a phone can tell; journeys read it. */
export function recordEvent(sink: string, name: string, payload?: unknown): void {
  const log = (window.__KELVARO_EVENTS__ ??= []);
  log.push({ sink, name, payload });
  if (log.length > MOST_EVENTS) log.shift();
}

/** On a phone this call would be lost without a word; here it fails the journey that made it. */
export function refuseEvent(sink: string, name: string, reason: string): void {
  // oxlint-disable-next-line no-console -- nobody else would ever notice
  console.error(`${sink} refuses "${name}": ${reason}`);
}

/** Records for a service that hears nothing before its start. */
export function startingSink(sink: string) {
  let hasStarted = false;
  return (name: string, payload?: unknown): void => {
    if (name === 'start') hasStarted = true;
    if (hasStarted) recordEvent(sink, name, payload);
    else refuseEvent(sink, name, 'it has not started yet');
  };
}
