import { findIdentityId } from '../../backoffice/core/deviceIdentifiers';
import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { queued } from '../../core/queued';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { loadRuns, ONLY_RUN } from '../../platform/runs';

const TAG = 'StoredEvents';

/** With a collector that never answers the list must end somewhere. The oldest events go. */
const MOST_KEPT = 1000;

/** Keys come many a second, and each write seals the whole list. */
const COLLECTING_MS = SECOND_MS;

export interface StoredEvent {
  readonly eventId: string;
}

/** Nobody else may send it. */
interface Kept<Event> {
  readonly event: Event;
  readonly customerId: string;
  /** The run that has recorded it, or has taken it over. */
  readonly runId: string;
}

/** What the device did not have yet when a page was closed. */
interface LastWord {
  readonly sentIds: readonly string[];
  readonly ends: { readonly [eventId: string]: unknown };
}

/**
 * Events wait on the device until they are sent. All pages share the list, and it tells who has watched what. What
 * changes is collected, and counts here at once, also while the device takes nothing: it may be full, or its viewer
 * signs out.
 */
export class StoredEvents<Event extends StoredEvent = StoredEvent> {
  /** Hears how many wait. */
  onSaved?: (count: number) => void;
  /** What the device doesn't have yet. Without a value the event was sent. */
  private readonly changes = new Map<string, Kept<Event> | undefined>();
  private owner = asyncStorage.getOwner();
  private readonly customerId = findIdentityId() ?? '';
  private runs = ONLY_RUN;
  private stopNotes?: Unsubscribe;
  private readonly timer = new Timer();
  private readonly updateInTurn = queued((takesOver: boolean) => asyncStorage.takeTurn(() => this.update(takesOver)));

  constructor(private readonly key: string) {}

  /** `onPageClosing` may still change events. */
  async open(onPageClosing = () => {}): Promise<void> {
    this.runs = await loadRuns();
    this.stopNotes = this.runs.leaveNote(this.key, () => {
      onPageClosing();
      return this.writeLastWord();
    });
  }

  async close(): Promise<void> {
    this.stopNotes?.();
    await this.save();
  }

  /** Adds it, or replaces what it was before. */
  put(event: Event): void {
    this.change(event.eventId, { event, customerId: this.customerId, runId: this.runs.id });
  }

  /** The next reporters of this page must not find them any more. */
  remove(events: readonly StoredEvent[]): Promise<void> {
    for (const { eventId } of events) this.change(eventId, undefined);
    return this.save();
  }

  /** What is not to be lost with the page doesn't wait for others. */
  async save(): Promise<void> {
    this.timer.stop();
    try {
      const ready = await this.updateInTurn(false);
      this.onSaved?.(ready.length);
    } catch (error) {
      Log.error(TAG, 'Not saved', this.key, error);
    }
  }

  /** The oldest first. Ended runs can't send theirs any more; other pages do, or they would go out twice. */
  fetchReady(): Promise<Event[]> {
    return this.updateInTurn(true);
  }

  /** A sign-out ends all pages of the viewer, and none of the others can send anything afterwards. */
  async fetchLast(): Promise<Event[]> {
    const stored = parse<Event>(await asyncStorage.getNewestItem(this.key));
    await this.takeOver(stored, true);
    return this.findReady(this.merge(stored));
  }

  protected isReady(_event: Event): boolean {
    return true;
  }

  /** What its end has added to an event, in a few words that say nothing of the viewer: they are stored in the clear. */
  protected describeEnd(_event: Event): unknown {
    return undefined;
  }

  /** Of a run that has ended, as it was described, or without a word. */
  protected endLeft(event: Event, _end: unknown): Event {
    return event;
  }

  /** Of a page that still runs. */
  protected endNow(event: Event): Event {
    return event;
  }

  private change(eventId: string, kept: Kept<Event> | undefined): void {
    this.forgetEarlierOwner();
    this.changes.set(eventId, kept);
    if (!this.timer.isRunning()) this.timer.start(() => void this.save(), COLLECTING_MS);
  }

  private async takeOver(stored: readonly Kept<Event>[], isLast = false): Promise<void> {
    const living = await this.runs.fetchLiving();
    const notes = this.runs.takeNotes(this.key, living);
    for (const kept of stored) {
      const { runId, event } = kept;
      const { eventId } = event;
      const isLiving = living.has(runId);
      if (runId === this.runs.id || (isLiving && !isLast) || this.changes.has(eventId)) continue;
      const { sentIds = [], ends = {} }: Partial<LastWord> = JSON.parse(notes.get(runId) ?? '{}');
      const ended = isLiving ? this.endNow(event) : this.endLeft(event, ends[eventId]);
      this.changes.set(eventId, sentIds.includes(eventId) ? undefined : { ...kept, event: ended, runId: this.runs.id });
    }
  }

  /** Nothing of one viewer may reach the list of the next. */
  private forgetEarlierOwner(): void {
    if (this.owner === asyncStorage.getOwner()) return;
    this.owner = asyncStorage.getOwner();
    this.changes.clear();
  }

  private async update(takesOver: boolean): Promise<Event[]> {
    this.forgetEarlierOwner();
    if (this.changes.size === 0 && !takesOver) return [];
    const { owner } = this;
    const before = await asyncStorage.getNewestItem(this.key);
    const stored = parse<Event>(before);
    if (takesOver) await this.takeOver(stored);
    if (owner !== asyncStorage.getOwner()) return [];
    const changes = [...this.changes];
    const all = this.merge(stored).slice(-MOST_KEPT);
    const text = JSON.stringify(all);
    if (text !== before) {
      await asyncStorage
        .setSecureItem(this.key, text)
        .catch((error) => Log.warn(TAG, 'Kept in memory only', this.key, error));
    }
    const isTaken = text === before || (await asyncStorage.getNewestItem(this.key)) === text;
    const settled = isTaken ? changes : changes.slice(0, -MOST_KEPT);
    for (const [eventId, kept] of settled) if (this.changes.get(eventId) === kept) this.changes.delete(eventId);
    return this.findReady(all);
  }

  private merge(stored: readonly Kept<Event>[]): Kept<Event>[] {
    const byId = new Map(stored.map((kept) => [kept.event.eventId, kept]));
    for (const [eventId, kept] of this.changes) {
      if (kept) byId.set(eventId, kept);
      else byId.delete(eventId);
    }
    return [...byId.values()];
  }

  private findReady(all: readonly Kept<Event>[]): Event[] {
    return all
      .filter(({ runId, customerId }) => runId === this.runs.id && customerId === this.customerId)
      .map(({ event }) => event)
      .filter((event) => this.isReady(event));
  }

  private writeLastWord(): string | undefined {
    if (this.changes.size === 0) return undefined;
    const changes = [...this.changes];
    const lastWord: LastWord = {
      sentIds: changes.filter(([, kept]) => !kept).map(([eventId]) => eventId),
      ends: Object.fromEntries(changes.map(([eventId, kept]) => [eventId, kept && this.describeEnd(kept.event)])),
    };
    return JSON.stringify(lastWord);
  }
}

/** Without what another version has stored in another shape: it would stop all reports. */
function parse<Event extends StoredEvent>(text = '[]'): Kept<Event>[] {
  try {
    const stored: unknown = JSON.parse(text);
    return Array.isArray(stored) ? stored.filter((kept) => kept?.event?.eventId) : [];
  } catch {
    return [];
  }
}
