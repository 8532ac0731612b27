interface Options<Item> {
  interval: number;
  /** Sends one batch; it fails by rejecting. */
  job: (batch: Item[]) => Promise<unknown>;
}

/** A batch is given up after this many attempts in a row when the queue closes. */
const LAST_ATTEMPTS = 4;

/** Sends what gathers in an interval at once. What could not be sent goes with the next batch. */
export class BatchProcessing<Item> {
  private queue: Item[] = [];
  private timeoutId: ReturnType<typeof setTimeout> | undefined;
  private processingPromise: Promise<unknown> = Promise.resolve();
  private isRunning = false;

  constructor(private readonly options: Options<Item>) {}

  enqueue(item: Item): void {
    this.queue.push(item);
  }

  start(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.scheduleNext();
  }

  /** What is left goes out now. */
  async stop(): Promise<void> {
    this.isRunning = false;
    clearTimeout(this.timeoutId);
    await this.processingPromise;
    for (let attempt = 0; attempt < LAST_ATTEMPTS && this.queue.length; attempt += 1) await this.runJob();
  }

  private scheduleNext(): void {
    if (!this.isRunning) return;
    this.timeoutId = setTimeout(() => {
      this.processingPromise = this.runJob().then(() => this.scheduleNext());
    }, this.options.interval);
  }

  private async runJob(): Promise<void> {
    const batch = [...this.queue];
    if (!batch.length) return;
    try {
      await this.options.job(batch);
      this.queue.splice(0, batch.length);
    } catch {
      // The batch stays in front of whatever came meanwhile.
    }
  }
}
