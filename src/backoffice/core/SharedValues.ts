/** A television runs for weeks, and its guide goes on. */
const MOST_KEPT = 2000;

/** The guide says the same thousands of times: its records share the first of equal values. */
export class SharedValues<Value> {
  private readonly values = new Map<string, Value>();

  get(key: string, create: () => Value): Value {
    const kept = this.values.get(key);
    if (kept !== undefined) return kept;
    const value = create();
    // Records keep what they have. Only those to come start anew.
    if (this.values.size >= MOST_KEPT) this.values.clear();
    this.values.set(key, value);
    return value;
  }
}
