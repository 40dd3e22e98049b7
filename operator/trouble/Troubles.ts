import type { Fault, LoggedRequest, Trouble } from './trouble';
import { isSelected } from './trouble';

/** The troubles in force. Where several fit a request, the one that was asked for first strikes. */
export class Troubles {
  private pending: { readonly trouble: Trouble; left: number }[] = [];
  private readonly held: (() => void)[] = [];

  add(trouble: Trouble): void {
    this.pending.push({ trouble, left: trouble.times ?? Number.POSITIVE_INFINITY });
  }

  take(request: LoggedRequest): Fault | undefined {
    const entry = this.pending.find(({ trouble, left }) => left > 0 && isSelected(request, trouble));
    if (entry) entry.left -= 1;
    return entry?.trouble;
  }

  untilCleared(): Promise<void> {
    return new Promise((resolve) => this.held.push(resolve));
  }

  clear(): void {
    this.pending = [];
    for (const release of this.held.splice(0)) release();
  }
}
