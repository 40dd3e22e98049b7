/** One answer of the back office, until it is too old or is known to have changed. */
export class CachedValue<Value> {
  private value: Value | undefined;
  private updatedMs = Number.NEGATIVE_INFINITY;
  private pending: Promise<Value> | undefined;
  private asked = 0;
  /** Of the question to which the value is the answer. */
  private answered = 0;

  constructor(
    private readonly fetch: () => Promise<Value>,
    /** After which it is asked for again. */
    private readonly lifetimeMs: number,
  ) {}

  /** Nothing before the first answer, and the last one while no other can be had. Never asks. */
  get last(): Value | undefined {
    return this.value;
  }

  /** Calls that overlap share a request. */
  async get(): Promise<Value> {
    if (this.value !== undefined && Date.now() - this.updatedMs <= this.lifetimeMs) return this.value;
    return this.pending ?? this.refresh();
  }

  /** Something has changed. Whoever has asked before may be answered without it. */
  refresh(): Promise<Value> {
    this.updatedMs = Number.NEGATIVE_INFINITY;
    const pending = this.update().finally(() => {
      if (this.pending === pending) this.pending = undefined;
    });
    this.pending = pending;
    return pending;
  }

  private async update(): Promise<Value> {
    const number = ++this.asked;
    const value = await this.fetch();
    if (number < this.answered) return value;
    this.answered = number;
    this.value = value;
    if (number === this.asked) this.updatedMs = Date.now();
    return value;
  }
}
