export interface ProductAnalytics {
  /** Also accepts Firebase's recommended events, such as `add_to_cart`. */
  logEvent(name: string, parameters?: Record<string, unknown>): Promise<void>;
  setUserId(id: string | null): Promise<void>;
  setUserProperties(properties: Record<string, string>): Promise<void>;
}
