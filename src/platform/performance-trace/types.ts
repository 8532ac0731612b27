export interface PerformanceTrace {
  putAttribute(name: string, value: string): void;
  stop(): void;
}

/** Starts to measure at once. */
export type StartTrace = (name: string) => PerformanceTrace;
