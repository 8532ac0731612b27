export interface PerformanceTrace {
  putAttribute(name: string, value: string): void;
  stop(): void;
}

export type StartTrace = (name: string) => PerformanceTrace;
