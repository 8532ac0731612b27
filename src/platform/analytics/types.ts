export interface ProductAnalytics {
  /** Also takes the service's predefined events, by their names on the wire. */
  logEvent(name: string, parameters?: Record<string, unknown>): Promise<void>;
  setUserId(id: string | null): Promise<void>;
  setUserProperties(properties: Record<string, string>): Promise<void>;
}
