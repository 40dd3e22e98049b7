import { EventEmitter } from '../../core/EventEmitter';

export interface DeveloperInfoEntry {
  readonly key: string;
  readonly body: string;
}

const NO_ENTRIES: readonly DeveloperInfoEntry[] = [];

/** What the developer overlay shows. It collects entries all the time, and reports them while it is enabled. */
export class DeveloperInfo extends EventEmitter<{ change: [entries: readonly DeveloperInfoEntry[]] }> {
  private readonly bodies = new Map<string, string>();
  private isEnabled = false;
  private entries = NO_ENTRIES;

  /** Answers the way back, which leaves it enabled when it was so before: a popup must not undo developer mode. */
  enable(): () => void {
    if (this.isEnabled) return () => {};
    this.isEnabled = true;
    this.report();
    return () => this.disable();
  }

  disable(): void {
    if (!this.isEnabled) return;
    this.isEnabled = false;
    this.report();
  }

  addEntry(key: string, body: string): void {
    if (this.bodies.get(key) === body) return;
    this.bodies.set(key, body);
    if (this.isEnabled) this.report();
  }

  removeEntry(key: string): void {
    if (this.bodies.delete(key) && this.isEnabled) this.report();
  }

  /** The same list until the next "change". */
  getEntries(): readonly DeveloperInfoEntry[] {
    return this.entries;
  }

  private report(): void {
    this.entries = this.isEnabled ? Array.from(this.bodies, ([key, body]) => ({ key, body })) : NO_ENTRIES;
    this.notify('change', this.entries);
  }
}

export const developerInfo = new DeveloperInfo();
