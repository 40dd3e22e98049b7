import { mw } from '../../core/mw';
import { randomBetween } from '../../core/random';
import { broadcastNowMs } from '../../core/serverClock';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { HOUR_MS, MINUTE_MS, SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';

/** Everybody who records a programme waits for the same moment, and must not ask at once. */
const DELAY_MS = [5 * SECOND_MS, MINUTE_MS] as const;
/** For one that begins or ends later than its programme. */
const PATIENCE_MS = 5 * MINUTE_MS;
const LATEST_END_MS = HOUR_MS;

interface Recording {
  readonly event?: EventObject;
  readonly status?: RecordingStatus;
  readonly guardTimeStart?: number;
  readonly guardTimeEnd?: number;
}

type Turn = Recording & { readonly event: EventObject };

/** Recordings begin and end by themselves. Has the states read anew each time one of those that are known does. */
export class RecordingTurns {
  private readonly timer = new Timer();
  private readonly turns = new Map<string, Turn & { readonly atMs: number }>();

  constructor(private readonly update: (events: readonly EventObject[]) => void) {}

  /** Of each answer, also of the events that have no recording any more. */
  follow(recordings: readonly Recording[]): void {
    const nowMs = broadcastNowMs();
    for (const recording of recordings) {
      const { event, status } = recording;
      if (!event) continue;
      // The guide asks only for the states, which say nothing of the guard times.
      const known = this.turns.get(event.id);
      const { guardTimeStart = known?.guardTimeStart, guardTimeEnd = known?.guardTimeEnd } = recording;
      const turn = { event, status, guardTimeStart, guardTimeEnd };
      const turnMs = findTurnMs(turn);
      if (turnMs && nowMs < event.end.getTime() + LATEST_END_MS) {
        this.turns.set(event.id, { ...turn, atMs: turnMs > nowMs ? turnMs : nowMs + PATIENCE_MS });
      } else this.turns.delete(event.id);
    }
    this.awaitNext();
  }

  stop(): void {
    this.timer.stop();
    this.turns.clear();
  }

  private awaitNext(): void {
    this.timer.stop();
    if (this.turns.size === 0) return;
    const nextMs = Math.min(...Array.from(this.turns.values(), ({ atMs }) => atMs));
    const inMs = nextMs - broadcastNowMs() + randomBetween(...DELAY_MS);
    this.timer.startAt(() => this.takeTurns(), steadyNowMs() + inMs);
  }

  private takeTurns(): void {
    const nowMs = broadcastNowMs();
    const due = [...this.turns.values()].filter(({ atMs }) => atMs <= nowMs);
    for (const turn of due) {
      const { id, end } = turn.event;
      // Until the answer, which may not come, and which leaves out the guard times.
      const isAnswerFollowed = mw.configuration.keepStatesOfRecordings && nowMs < end.getTime() + LATEST_END_MS;
      if (isAnswerFollowed) this.turns.set(id, { ...turn, atMs: nowMs + PATIENCE_MS });
      else this.turns.delete(id);
    }
    this.awaitNext();
    this.update(due.map(({ event }) => event));
  }
}

function findTurnMs({ event, status, guardTimeStart = 0, guardTimeEnd = 0 }: Turn): number | undefined {
  if (status === RecordingStatus.Scheduled) return event.start.getTime() - guardTimeStart * MINUTE_MS;
  return status === RecordingStatus.Recording ? event.end.getTime() + guardTimeEnd * MINUTE_MS : undefined;
}
