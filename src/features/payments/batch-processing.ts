interface Options<Item> {
  interval: number;
  /** Sends one batch. Rejects if that fails. */
  job: (batch: Item[]) => Promise<unknown>;
}

/** Maximum number of attempts to send the remaining items when the queue stops. */
const LAST_ATTEMPTS = 4;

/** Collects items and sends them as one batch per interval. A failed batch is sent again with the next one. */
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

  /** Stops the timer, waits for a running request and then sends the remaining items. */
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
      // The batch stays at the front of the queue and is sent again with the next items.
    }
  }
}
