/*
 * Computes playback from the clock instead of decoding anything. A stream remembers where it stood
 * and when; `positions` adds the time played since and fits the result into the current window.
 * After the start delay `begin` reports either an error or readiness, and from then on a single
 * chain of timers reports the position every second. `change` moves or pauses the stream and
 * brings the next tick forward after a seek. Once `end` has been called, nothing more is sent.
 */
import type { MWErrorType } from '../../core/errorTypes';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { NativePlayerParameters, PositionReport, Report, Thumbnail, Track } from '../nativePlayer';
import { SUBTITLES_OFF } from '../nativePlayer';
import type { Boundaries } from '../playbackWindow';
import { NO_BOUNDARIES, narrowToBoundaries, nearestInWindow } from '../playbackWindow';

type Extent =
  /** A film, or a programme that has ended. */
  | { readonly durationS: number }
  /** A channel. Its edge is the clock. */
  | { readonly liveWindowS: number }
  /** A programme that is on, or a rolling buffer: from 0 to the clock. */
  | { readonly growsSinceMs: number };

export type SimulatedContent = Extent & {
  /** Until the first picture, or the failure. */
  readonly startMs?: number;
  /**
   * Reported in place of `ready`, after which the stream is over.
   */
  readonly failsWith?: MWErrorType;
  /**
   * The order counts: a language's index becomes its track id, and the first one is current at the
   * start.
   */
  readonly audioLanguages?: readonly string[];
  readonly subtitleLanguages?: readonly string[];
  readonly hasThumbnails?: boolean;
};

/** Plays by the clock and the timers of the test, and reports as a device does. */
export class SimulatedStream {
  boundaries: Boundaries = NO_BOUNDARIES;
  private isReady = false;
  private isPlaying = true;
  private position: number;
  private positionAtMs = Date.now();
  private cancelTick: () => void;
  private isOver = false;

  constructor(
    private readonly url: string,
    private readonly content: SimulatedContent,
    private readonly send: Report,
  ) {
    // Live positions are seconds of clock time, so a channel starts at its edge; other content
    // starts at 0.
    this.position = 'liveWindowS' in content ? Date.now() / SECOND_MS : 0;
    this.cancelTick = startTimer(content.startMs ?? 0, () => this.begin());
  }

  get positions(): PositionReport {
    const whole = this.getExtent();
    // Time counts only while ready and playing. Standing at 20, a stream that has played for 5
    // seconds is at 25; a paused one is still at 20.
    const playedS = this.isReady && this.isPlaying ? (Date.now() - this.positionAtMs) / SECOND_MS : 0;
    const window = narrowToBoundaries(whole, this.boundaries);
    return { ...window, position: nearestInWindow(this.position + playedS, window) };
  }

  change({ position, skip, playRate }: NativePlayerParameters): void {
    const before = this.positions;
    // An absolute position wins over a skip, and position 0 is a real target. A skip of 0 is none.
    const target = position ?? (skip ? before.position + skip : undefined);
    // The time played so far is fixed before `isPlaying` changes. Otherwise, pausing 5 seconds
    // after standing at 20 would drop the stream back from 25 to 20.
    this.standAt(nearestInWindow(target ?? before.position, before));
    if (playRate !== undefined) this.isPlaying = playRate !== 0;
    // Before the start, changes take effect without a report; `begin` reports the position that
    // results.
    if (!this.isReady) return;
    if (playRate !== undefined) this.report('playRateChanged', { playRate });
    if (target === undefined) return;

    // Compares the target before it is fitted in: at 3 seconds, a skip of -10 aims at -7 and so
    // reaches the beginning. Seeking to 0 when already at 0 does not count.
    const hasReachedBeginning = target <= before.beginPosition && target < before.position;
    this.tickAfter(0, () => {
      this.report('parametersChanged', { position: this.position });
      if (hasReachedBeginning && !('liveWindowS' in this.content)) this.report('beginOfContent', { url: this.url });
    });
  }

  reportAudioTracks(current?: Track): void {
    const audioLanguageList = listOf(this.content.audioLanguages ?? [], 'main', current);
    this.report('audioLanguagesChanged', { audioLanguageList });
  }

  reportSubtitleTracks(current?: Track): void {
    const { subtitleLanguages = [] } = this.content;
    // "Off" is offered only along with real languages. It takes index 0, so the first language has
    // id "1" and subtitles start switched off.
    const languages = subtitleLanguages.length > 0 ? [SUBTITLES_OFF, ...subtitleLanguages] : [];
    this.report('subtitlesChanged', { subtitleLanguageList: listOf(languages, 'subtitle', current) });
  }

  findThumbnail(position: number): Thumbnail | undefined {
    if (!this.content.hasThumbnails) return undefined;
    return { url: `${this.url}/thumbnails/${Math.floor(position)}`, x: 0, y: 0, width: 320, height: 180 };
  }

  end(): void {
    this.isOver = true;
    this.cancelTick();
  }

  private begin(): void {
    const { failsWith, hasThumbnails = false } = this.content;
    if (failsWith) {
      // The error must go out before `end`, which silences all reports.
      this.report('error', { error: failsWith });
      this.end();
      return;
    }
    // Restarts the clock, or the loading time would count as played: with a `startMs` of 3000 the
    // stream would begin 3 seconds in.
    this.standAt(this.positions.position);
    this.isReady = true;
    this.tickAfter(SECOND_MS);
    this.report('positionChanged', this.positions);
    this.report('ready', { url: this.url });
    this.reportAudioTracks();
    this.reportSubtitleTracks();
    this.report('visualSeekSupported', { supported: hasThumbnails });
  }

  private tickAfter(delayMs: number, reportMore?: () => void): void {
    // Only one tick is ever pending. A second seek before the first has been reported therefore
    // replaces it, and its `parametersChanged` too.
    this.cancelTick();
    if (this.isOver) return;
    this.cancelTick = startTimer(delayMs, () => {
      // The next tick is set before anything is reported, so that a listener which seeks or ends
      // the stream replaces or cancels it, not the other way round.
      this.tickAfter(SECOND_MS);
      const { positions } = this;
      // An end boundary of 0 means none. Live and growing content then has no end to reach.
      const end = this.boundaries.end || ('durationS' in this.content ? this.content.durationS : Infinity);
      const hasEnded = this.isPlaying && positions.position >= end;
      this.standAt(positions.position);
      // Stopping here keeps later ticks from reporting the end again until playback is resumed.
      if (hasEnded) this.isPlaying = false;
      this.report('positionChanged', positions);
      reportMore?.();
      if (hasEnded) this.report('endOfContent', { url: this.url });
    });
  }

  private standAt(position: number): void {
    this.position = position;
    this.positionAtMs = Date.now();
  }

  private getExtent(): PositionReport {
    const { content, position } = this;
    if ('durationS' in content) return { beginPosition: 0, endPosition: content.durationS, position };
    // A channel with a window of 60 seconds spans the last 60 seconds of the clock; a programme
    // that began 90 seconds ago spans 0 to 90. Both move on even while playback is paused.
    const nowS = Date.now() / SECOND_MS;
    if ('liveWindowS' in content) return { beginPosition: nowS - content.liveWindowS, endPosition: nowS, position };
    return { beginPosition: 0, endPosition: nowS - content.growsSinceMs / SECOND_MS, position };
  }

  /** A listener may end the stream between two reports. */
  private readonly report: Report = (type, payload) => {
    if (!this.isOver) this.send(type, payload);
  };
}

function listOf(languages: readonly string[], type: string, current: Track | undefined) {
  const tracks = languages.map((language, index) => ({ id: String(index), language, codec: '', type }));
  // An index, not an id. Without a choice it is the first track; an empty list or an unknown id
  // gives -1.
  const currentTrack = tracks.findIndex(({ id }) => id === (current?.id ?? '0'));
  return { tracks, currentTrack };
}
