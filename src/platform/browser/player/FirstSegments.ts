import type shaka from 'shaka-player';
import { doNothing } from '../../../core/stableDefaults';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';

/** Following the edge costs as much as a second stream in the smallest quality, so it doesn't go on for long. */
const FOLLOW_MS = 15 * SECOND_MS;
/** How far the edge may have left the held segments behind: a start with them lags the broadcast more than usual. */
const GREATEST_LAG_S = 3;
/** The next segments are asked for this long before those at hand are too old. */
const LEAD_S = 2;
/** Right after a start the line seems narrower than it is: the time of a busy processor counts as time on the way. */
const ASK_FOR_ROOM_MS = 500;
/** A browser shows no picture before it has a little more. */
const ENOUGH_S = 1;

export type Segment = Pick<
  shaka.media.SegmentReference,
  'getUris' | 'getStartByte' | 'getEndByte' | 'getStartTime' | 'getEndTime' | 'setSegmentData'
>;

export interface LiveSource {
  /** In bits a second. */
  readonly bandwidth: number;
  /** The time at which a stream that is started now would begin. */
  getEdgeS(): number;
  /** One for each track that a start needs; none if any of them is missing. */
  findSegments(timeS: number): readonly Segment[];
  download(segment: Segment): { readonly promise: Promise<{ readonly data: BufferSource }>; abort(): unknown };
}

interface Held {
  readonly timeS: number;
  /** Once the edge has passed this time, a start would need other segments. */
  readonly endS: number;
  /** For which all tracks are there: their segments need not begin together. */
  readonly durationS: number;
  readonly data: ReadonlyMap<string, BufferSource>;
}

/** Has the segments at hand with which a live stream would begin. The library itself reads only their headers ahead. */
export class FirstSegments {
  private held: Held | undefined;
  private readonly endMs = performance.now() + FOLLOW_MS;
  private isStopped = false;
  private cancelStep: (() => void) | undefined;

  constructor(
    private readonly source: LiveSource,
    private readonly hasRoom: () => boolean,
    private readonly onHeld: () => void = doNothing,
  ) {}

  get isEnoughForPicture(): boolean {
    return (this.held?.durationS ?? 0) >= ENOUGH_S;
  }

  follow(): void {
    this.fetchEdge().catch(() => this.stop());
  }

  /** Gives the library what is held. Answers the time to start at, or nothing if there is no such gain. */
  handOver(): number | undefined {
    const { held, source } = this;
    this.stop();
    if (!held || source.getEdgeS() - held.endS > GREATEST_LAG_S) return undefined;
    // Found anew, because a refreshed playlist has new objects for the same segments.
    for (const segment of source.findSegments(held.timeS)) {
      const data = held.data.get(keyOf(segment));
      if (data) segment.setSegmentData(data, true);
    }
    return held.timeS;
  }

  stop(): void {
    this.isStopped = true;
    this.held = undefined;
    this.cancelStep?.();
  }

  private async fetchEdge(): Promise<void> {
    const timeS = this.source.getEdgeS();
    const segments = this.source.findSegments(timeS);
    if (segments.length === 0 || performance.now() > this.endMs) return this.stop();
    if (!this.hasRoom()) {
      this.cancelStep = startTimer(ASK_FOR_ROOM_MS, () => this.follow());
      return;
    }

    const downloads = segments.map((segment) => ({ key: keyOf(segment), request: this.source.download(segment) }));
    this.cancelStep = () => {
      for (const { request } of downloads) request.abort();
    };
    const entries = await Promise.all(
      downloads.map(async ({ key, request }) => [key, (await request.promise).data] as const),
    );
    if (this.isStopped) return;
    const endsS = segments.map((segment) => segment.getEndTime());
    const endS = Math.max(...endsS);
    const durationS = Math.min(...endsS) - Math.max(...segments.map((segment) => segment.getStartTime()));
    this.held = { timeS, endS, durationS, data: new Map(entries) };
    const renewS = endS + GREATEST_LAG_S - LEAD_S;
    this.cancelStep = startTimer((renewS - this.source.getEdgeS()) * SECOND_MS, () => this.follow());
    this.onHeld();
  }
}

function keyOf(segment: Segment): string {
  return `${segment.getUris()[0]} ${segment.getStartByte()}`;
}
