export interface HttpMetric {
  putAttribute(name: string, value: string): void;
  setResponseCode(status: number): void;
  stop(): void;
}

export type StartHttpMetric = (call: { url: string; method: 'GET' | 'POST'; path: string }) => HttpMetric;
