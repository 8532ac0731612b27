export interface LoggedEvent {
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
