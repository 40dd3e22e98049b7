/** One answer of the back office. A failed refresh keeps the last one, and calls that overlap share a request. */
export class CachedValue<Value> {
  private value: Value | undefined;
  private updatedMs = Number.NEGATIVE_INFINITY;
  private pending: Promise<Value> | undefined;

  constructor(
    private readonly fetch: () => Promise<Value>,
    /** After which it is asked for again. */
    private readonly lifetimeMs: number,
  ) {}

  /** Nothing before the first answer. Never asks. */
  get last(): Value | undefined {
    return this.value;
  }

  async get(): Promise<Value> {
    if (this.value !== undefined && Date.now() - this.updatedMs <= this.lifetimeMs) return this.value;
    return this.refresh();
  }

  refresh(): Promise<Value> {
    this.pending ??= this.update().finally(() => {
      this.pending = undefined;
    });
    return this.pending;
  }

  private async update(): Promise<Value> {
    const value = await this.fetch();
    this.value = value;
    this.updatedMs = Date.now();
    return value;
  }
}
