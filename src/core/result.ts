export class TimeoutError extends Error {}

/** Rejects if the work takes longer than the given time. Its later result is ignored. */
export function withTimeout<T>(milliseconds: number, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new TimeoutError('Request timed out')), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** The result of a promise that may reject: `[error]` or `[null, value]`. */
export type Result<T> = [error: Error, value?: undefined] | [error: null, value: T];

export async function to<T>(work: Promise<T>): Promise<Result<T>> {
  try {
    return [null, await work];
  } catch (error) {
    return [error instanceof Error ? error : new Error(String(error))];
  }
}
