interface Timer {
  readonly atMs: number;
  readonly everyMs?: number;
  readonly run: () => void;
}

/** It stands still while anybody works, and then goes on to the next timer. */
export class SimulatedTime {
  nowMs: number;
  private readonly timers = new Map<number, Timer>();
  private timerCount = 0;
  private readonly tasks = new Set<Promise<unknown>>();

  constructor(
    readonly startMs: number,
    private readonly longestMs: number,
  ) {
    this.nowMs = startMs;
  }

  readonly startTimer = (run: () => void, delayMs = 0, everyMs?: number): number => {
    this.timers.set(++this.timerCount, { atMs: this.nowMs + Math.max(0, delayMs), everyMs, run });
    return this.timerCount;
  };

  readonly stopTimer = (id?: number): void => {
    if (id !== undefined) this.timers.delete(id);
  };

  wait(ms: number): Promise<void> {
    return new Promise((resolve) => this.startTimer(resolve, ms));
  }

  /** For work of the computer that this test runs on, such as its encryption. */
  async standStillFor<Result>(work: Promise<Result>): Promise<Result> {
    this.tasks.add(work);
    return work.finally(() => this.tasks.delete(work));
  }

  async runUntil<Result>(work: Promise<Result>): Promise<Result> {
    let isOver = false;
    const end = () => {
      isOver = true;
    };
    work.then(end, end);
    while (true) {
      await this.waitForWork();
      if (isOver) return work;
      this.goOn();
    }
  }

  private async waitForWork(): Promise<void> {
    do {
      await Promise.allSettled(this.tasks);
      // What one turn has ended begins the next.
      for (let turn = 0; turn < 2; turn++) await new Promise((resolve) => setImmediate(resolve));
    } while (this.tasks.size > 0);
  }

  private goOn(): void {
    let next: [id: number, timer: Timer] | undefined;
    for (const entry of this.timers) if (!next || entry[1].atMs < next[1].atMs) next = entry;
    if (!next) throw new Error('Everybody waits for nothing');
    const [id, { atMs, everyMs, run }] = next;
    if (atMs > this.startMs + this.longestMs) throw new Error('It has no end');
    this.nowMs = Math.max(this.nowMs, atMs);
    if (everyMs === undefined) this.timers.delete(id);
    else this.timers.set(id, { atMs: this.nowMs + Math.max(1, everyMs), everyMs, run });
    run();
  }
}
