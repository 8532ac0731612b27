/** The outcome of work that may fail: `[error]` or `[null, value]`. */
export type Result<T> = [error: Error, value?: undefined] | [error: null, value: T];

export async function to<T>(work: Promise<T>): Promise<Result<T>> {
  try {
    return [null, await work];
  } catch (error) {
    return [error instanceof Error ? error : new Error(String(error))];
  }
}
