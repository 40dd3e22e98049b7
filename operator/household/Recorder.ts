import { unique } from '../../src/core/lists';
import type { Channel, GuideEvent, Series } from '../catalogue/assets';
import type { EpisodeAiring } from '../catalogue/episodes';
import { isEpisodeAiring, isLaterEpisode, listAirings } from '../catalogue/episodes';
import type { Guide } from '../catalogue/Guide';
import { DAY_MS } from '../catalogue/time';
import { Timeline } from '../Timeline';
import type {
  ProgrammeRecording,
  Recording,
  RecordingOptions,
  RecordingWishes,
  SeasonRecording,
  SeriesRecording,
  SeriesScope,
} from './recordings';
import { countMinutes, programmesOf, RecordingRefusal } from './recordings';

/** How long after its start a programme can still be recorded. */
export const RECORDABLE_FOR_MS = 3 * DAY_MS;

const USUAL: RecordingOptions = { guardMs: { before: 0, after: 0 }, isProtected: false };

interface SeriesWish {
  readonly series: Series;
  readonly createdMs: number;
  /** An episode goes by what was wanted when it began. */
  readonly plans: Timeline<SeriesPlan>;
  /** Events that have been deleted. */
  readonly unwanted: Set<string>;
}

interface SeriesPlan extends RecordingOptions {
  readonly scope: SeriesScope;
  readonly isActive: boolean;
}

/**
 * Records one household's programmes in the network. It keeps what the viewers want: what is planned, runs or is there
 * follows from the guide and the clock.
 */
export class Recorder {
  spaceMinutes = Number.POSITIVE_INFINITY;
  /** Those that are wanted by themselves. By event, as are the options and the failures. */
  private readonly programmes = new Map<string, Pick<ProgrammeRecording, 'event' | 'createdMs'>>();
  private readonly series = new Map<string, SeriesWish>();
  private readonly options = new Map<string, RecordingOptions>();
  /** What began without room. That has to be noted down, as there may be room since. */
  private readonly failed = new Set<string>();
  private judgedUntilMs = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly guide: Guide,
    /** Those that the household may record. */
    private readonly getChannels: (nowMs: number) => readonly Channel[],
  ) {}

  /** A series comes with all that it has and plans. */
  getRecordings(nowMs: number): (ProgrammeRecording | SeriesRecording)[] {
    this.judgeWhatBegan(nowMs);
    return this.list(nowMs);
  }

  getProgrammes(nowMs: number): ProgrammeRecording[] {
    return this.getRecordings(nowMs).flatMap(programmesOf);
  }

  /** Of each kind: a series is followed by its seasons and their episodes. */
  getAll(nowMs: number): Recording[] {
    return this.getRecordings(nowMs).flatMap((recording): Recording[] =>
      recording.kind === 'series' ? [recording, ...recording.seasons, ...programmesOf(recording)] : [recording],
    );
  }

  getRemainingMinutes(nowMs: number): number {
    return Math.max(0, this.spaceMinutes - this.getTakenMinutes(nowMs));
  }

  getTakenMinutes(nowMs: number): number {
    return countMinutes(this.getProgrammes(nowMs).filter((recording) => this.takesRoom(recording, nowMs)));
  }

  /** One that is on is recorded from its start. Throws a `RecordingRefusal`. */
  record(event: GuideEvent, options: RecordingWishes, nowMs: number): ProgrammeRecording {
    if (!this.getChannels(nowMs).includes(event.channel)) throw new RecordingRefusal('notAllowed');
    if (event.startMs < nowMs - RECORDABLE_FOR_MS) throw new RecordingRefusal('tooLongPast');
    const { before, after } = complete(options).guardMs;
    const minutes = countMinutes([{ startMs: event.startMs - before, endMs: event.endMs + after }]);
    if (minutes > this.getRemainingMinutes(nowMs)) throw new RecordingRefusal('noRoom');
    const wish = { event, createdMs: nowMs };
    this.programmes.set(event.uid, wish);
    this.options.set(event.uid, complete(options));
    this.failed.delete(event.uid);
    return this.describe(wish, USUAL, nowMs);
  }

  /** Never refused: an episode that finds no room fails when it begins. */
  recordSeries(series: Series, scope: SeriesScope, options: RecordingWishes, nowMs: number): SeriesRecording {
    const plan: SeriesPlan = { ...complete(options), scope, isActive: true };
    const plans = new Timeline(plan, nowMs);
    const wish = this.series.get(series.uid) ?? { series, createdMs: nowMs, plans, unwanted: new Set() };
    wish.plans.moveTo(plan, nowMs);
    this.series.set(series.uid, wish);
    return this.describeSeries(wish, nowMs);
  }

  /** What a series has recorded stays as it was. */
  change(
    ids: readonly string[],
    { scope, ...options }: RecordingWishes & { readonly scope?: SeriesScope },
    nowMs: number,
  ): void {
    for (const recording of this.find(ids, nowMs)) {
      if (recording.kind === 'series') {
        this.changePlan(recording, { ...complete(options, recording), scope: scope ?? recording.scope }, nowMs);
      } else {
        for (const programme of programmesOf(recording)) {
          this.options.set(programme.event.uid, complete(options, programme));
        }
      }
    }
  }

  /** What there is of a protected one stays, also without its series. */
  delete(ids: readonly string[], nowMs: number): void {
    for (const recording of this.find(ids, nowMs)) {
      if (recording.kind === 'series') this.series.delete(recording.series.uid);
      for (const programme of programmesOf(recording)) {
        const { event, createdMs, isProtected, guardMs, state } = programme;
        if (!isProtected || state === 'planned') this.drop(programme);
        else if (recording.kind === 'series') {
          this.programmes.set(event.uid, { event, createdMs });
          this.options.set(event.uid, { isProtected, guardMs });
        }
      }
    }
  }

  /** A series keeps what it has, and can be resumed. */
  cancel(ids: readonly string[], nowMs: number): void {
    for (const recording of this.find(ids, nowMs)) {
      if (recording.kind === 'series') {
        this.changePlan(recording, { isActive: false }, nowMs);
      } else {
        const ended = programmesOf(recording).filter((one) => one === recording || one.state === 'planned');
        for (const programme of ended) this.drop(programme);
      }
    }
  }

  resume(ids: readonly string[], nowMs: number): void {
    for (const recording of this.find(ids, nowMs)) {
      if (recording.kind === 'series') this.changePlan(recording, { isActive: true }, nowMs);
    }
  }

  private find(ids: readonly string[], nowMs: number): Recording[] {
    return this.getAll(nowMs).filter(({ id }) => ids.includes(id));
  }

  private changePlan({ series }: SeriesRecording, changes: Partial<SeriesPlan>, nowMs: number): void {
    const plans = this.series.get(series.uid)?.plans;
    plans?.moveTo({ ...plans.at(nowMs).state, ...changes }, nowMs);
  }

  private drop({ event }: ProgrammeRecording): void {
    this.programmes.delete(event.uid);
    this.options.delete(event.uid);
    this.failed.delete(event.uid);
    if (isEpisodeAiring(event)) this.series.get(event.programme.season.series.uid)?.unwanted.add(event.uid);
  }

  /** In the order of their beginnings, so that the later one fails. */
  private judgeWhatBegan(nowMs: number): void {
    const recordings = this.list(nowMs).flatMap(programmesOf);
    const begun = recordings.filter(({ startMs }) => this.judgedUntilMs < startMs && startMs <= nowMs);
    let minutes = countMinutes(recordings.filter((recording) => this.takesRoom(recording, this.judgedUntilMs)));
    for (const recording of begun.toSorted((a, b) => a.startMs - b.startMs)) {
      const ownMinutes = countMinutes([recording]);
      if (recording.parentId) minutes += ownMinutes;
      if (minutes <= this.spaceMinutes) continue;
      minutes -= ownMinutes;
      this.failed.add(recording.event.uid);
    }
    this.judgedUntilMs = Math.max(this.judgedUntilMs, nowMs);
  }

  /** From the moment that it is planned, or from its beginning if a series brings it about. */
  private takesRoom({ event, parentId, startMs }: ProgrammeRecording, atMs: number): boolean {
    return !this.failed.has(event.uid) && (!parentId || startMs <= atMs);
  }

  private list(nowMs: number): (ProgrammeRecording | SeriesRecording)[] {
    return [
      ...[...this.programmes.values()].map((wish) => this.describe(wish, USUAL, nowMs)),
      ...[...this.series.values()].map((wish) => this.describeSeries(wish, nowMs)),
    ];
  }

  private describe(
    { event, createdMs, parentId }: Pick<ProgrammeRecording, 'event' | 'createdMs' | 'parentId'>,
    usual: RecordingOptions,
    nowMs: number,
  ): ProgrammeRecording {
    const { guardMs, isProtected } = this.options.get(event.uid) ?? usual;
    const startMs = event.startMs - guardMs.before;
    const endMs = event.endMs + guardMs.after;
    const byClock = nowMs < startMs ? 'planned' : nowMs < endMs ? 'running' : 'done';
    const state = this.failed.has(event.uid) ? 'failed' : byClock;
    return {
      kind: 'programme',
      id: idOf(event),
      parentId,
      event,
      createdMs,
      startMs,
      endMs,
      guardMs,
      isProtected,
      state,
    };
  }

  private describeSeries(wish: SeriesWish, nowMs: number): SeriesRecording {
    const { series, createdMs, plans } = wish;
    const { scope, isActive, guardMs, isProtected } = plans.at(nowMs).state;
    const id = idOf(series);
    const airings = this.findWanted(wish, nowMs);
    const seasons = unique(airings.map(({ programme }) => programme.season))
      .toSorted((a, b) => a.number - b.number)
      .map((season): SeasonRecording => {
        const ofSeason = airings.filter(({ programme }) => programme.season === season);
        const recordings = ofSeason.map((event) =>
          this.describe({ event, createdMs, parentId: idOf(season) }, plans.at(event.startMs).state, nowMs),
        );
        return { kind: 'season', id: idOf(season), parentId: id, season, recordings };
      });
    return { kind: 'series', id, series, createdMs, scope, isActive, guardMs, isProtected, seasons };
  }

  /** Each episode once. */
  private findWanted({ series, createdMs, plans, unwanted }: SeriesWish, nowMs: number): EpisodeAiring[] {
    const airings = listAirings(this.guide, series, this.getChannels(nowMs), createdMs).filter((airing) => {
      const { isActive, scope } = plans.at(airing.startMs).state;
      return isActive && this.isInScope(airing, scope);
    });
    return unique(airings, 'programme').filter(({ uid }) => !unwanted.has(uid) && !this.programmes.has(uid));
  }

  private isInScope(airing: EpisodeAiring, { fromSeason = 0, channelUid, after, newSinceMs }: SeriesScope): boolean {
    const { channel, programme, startMs } = airing;
    return (
      programme.season.number >= fromSeason &&
      (!channelUid || channel.uid === channelUid) &&
      (!after || isLaterEpisode(programme, after.programme)) &&
      (newSinceMs === undefined || (startMs >= newSinceMs && this.guide.isFirstShowing(airing)))
    );
  }
}

function complete({ guardMs = {}, isProtected }: RecordingWishes, usual = USUAL): RecordingOptions {
  const { before = usual.guardMs.before, after = usual.guardMs.after } = guardMs;
  return { guardMs: { before, after }, isProtected: isProtected ?? usual.isProtected };
}

function idOf({ uid }: { readonly uid: string }): string {
  return `recording-${uid}`;
}
