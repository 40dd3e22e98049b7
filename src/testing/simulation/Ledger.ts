import type { Device } from './Device';
import type { Household } from './Household';
import type { Page } from './Page';

/** What the viewer has read of a change, or could see of it. */
export type Outcome =
  | 'done'
  /** It may have been done all the same, where an answer was lost or late. */
  | 'failed'
  /** Where no more than one request met with trouble, a failure means that. */
  | 'not done'
  /** An outage has stopped it, and it follows by itself for as long as the page is open. */
  | 'kept by the page'
  /** The same, but if need be the next page sends it, until somebody signs out. */
  | 'kept by the device'
  /** It was kept until somebody signed out, and sent before that or never. */
  | 'dropped';

interface Change {
  readonly subject: string;
  readonly value: unknown;
  readonly startMs: number;
  /** None of what was there in the beginning. */
  readonly page?: Page;
  /** What others have changed since then, the page may not know. */
  readonly knownMs: number;
  endMs: number;
  /** None while it is under way. So it stays where the page was closed meanwhile. */
  outcome?: Outcome;
}

/** Notes down what is changed on all pages, and says what may be left of it in the end. */
export class Ledger {
  private readonly changes: Change[] = [];
  /** By page and subject. */
  private readonly readMs = new Map<string, number>();

  constructor(private readonly household: Household) {}

  noteRead({ name }: Page, subject: string): void {
    this.readMs.set(`${name} ${subject}`, this.household.time.nowMs);
  }

  async follow(page: Page, subject: string, value: unknown, make: () => Promise<Outcome>): Promise<void> {
    const { time } = this.household;
    const knownMs = this.readMs.get(`${page.name} ${subject}`) ?? page.openedMs;
    const change: Change = { subject, value, page, startMs: time.nowMs, knownMs, endMs: Infinity };
    this.changes.push(change);
    this.household.tell(`${page.name} changes ${subject} to ${value}`);
    change.outcome = await make();
    change.endMs = time.nowMs;
    if (change.outcome === 'done') this.noteRead(page, subject);
    this.household.tell(`${page.name} changes ${subject} to ${value}: ${change.outcome}`);
  }

  noteSignOut(device: Device): void {
    for (const change of this.findKept(device)) change.outcome = 'dropped';
  }

  /** Something that was changed there has yet to be sent, or had to wait. */
  isWaiting(device: Device): boolean {
    return this.findKept(device).length > 0;
  }

  /** What may be left: all that no other change certainly comes after. */
  findLawful(subject: string, initial: unknown): unknown[] {
    // Only there does the back office tell when a place was left.
    const isDated = this.household.backOffice === 'Vrx7';
    const first: Change = { subject, value: initial, startMs: -1, knownMs: -1, endMs: -1, outcome: 'done' };
    const made = this.changes.filter((change) => change.subject === subject && change.outcome !== 'not done');
    const changes = [first, ...made];
    return changes
      .filter((change) => !changes.some((later) => comesCertainlyAfter(later, change, isDated)))
      .map(({ value }) => value);
  }

  private findKept(device: Device): Change[] {
    return this.changes.filter(({ page, outcome = '' }) => page?.device === device && outcome.startsWith('kept'));
  }
}

function comesCertainlyAfter(later: Change, earlier: Change, isDated: boolean): boolean {
  if (!willHold(later) || later.startMs <= earlier.startMs) return false;
  if (later.page === earlier.page) return true;
  switch (earlier.outcome) {
    case 'done':
    case undefined: {
      // What is on its way can't be called back, and may be the last to arrive.
      const endMs = earlier.outcome ? earlier.endMs : (earlier.page?.lastServedMs ?? 0);
      // Without a date, a device that was out of reach can't know whether another has gone on since, and gives way.
      return endMs < later.startMs && (isDated || later.outcome === 'done' || endMs <= later.knownMs);
    }
    case 'kept by the device':
    case 'dropped':
      // The tabs of one browser tell each other. From elsewhere only a date tells which is newer, and no removal has one.
      if (later.page?.device === earlier.page?.device) return true;
      return later.outcome === 'done' && isDated && later.value !== 'removed';
    case 'kept by the page':
      // It follows once its page can send it, and nothing tells what others have changed by then.
      return false;
    default:
      return true;
  }
}

function willHold({ outcome, page }: Change): boolean {
  return (
    outcome === 'done' || outcome === 'kept by the device' || (outcome === 'kept by the page' && page?.isOpen === true)
  );
}
