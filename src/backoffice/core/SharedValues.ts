import { compareArrays } from '../../core/lists';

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

/** For lists of such values: those with the same items in the same places become one. */
export class SharedLists<Item> {
  /** The last of those that begin with the item. */
  private readonly lists = new Map<Item | undefined, readonly Item[]>();

  share(list: readonly Item[]): readonly Item[] {
    const kept = this.lists.get(list[0]);
    if (kept && compareArrays(kept, list)) return kept;
    if (this.lists.size >= MOST_KEPT) this.lists.clear();
    this.lists.set(list[0], list);
    return list;
  }
}

const texts = new SharedValues<string>();

export function shareText(text: string): string {
  return texts.get(text, () => text);
}
