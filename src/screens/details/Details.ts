import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { compactMap, unique } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { RecommendationsSource } from '../../model/catalog/search';
import type { EventObject } from '../../model/media/EventObject';
import type { SingleRecording } from '../../model/media/guards';
import { isEvent, isSeries, isSeriesRecording, isSingleRecording, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { findPlayableRecording } from '../../model/media/mediaLists';
import { findEpisode } from '../../model/media/mediaParts';
import type { SeriesObject } from '../../model/media/SeriesObject';
import type { TitleObject } from '../../model/media/TitleObject';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { AutoRetry } from '../../platform/AutoRetry';
import type { DetailsSubject } from '../../ui/frame/navigation/AppRouteParams';
import { waitForBookmarks } from '../player/fetchMediaToPlay';
import { fetchSeasonFolders } from './episodes/recordedEpisodes';
import { fetchDetails } from './fetchDetails';

const TAG = 'MediaDetails';
const RECOMMENDATIONS_COUNT = 20;

export interface DetailsData {
  /** Of a series, the one to begin with. */
  readonly selectedSeasonId?: string;
  /** The page has told about a series before. */
  readonly isAfterSeries?: boolean;
  /** At first as the tile knew it, which tells neither the viewer's right to it nor the bookmark. */
  readonly media?: MediaObject;
  readonly isWhole: boolean;
  /** There is no such item. */
  readonly isMissing: boolean;
  /** Why nothing is known of it yet. */
  readonly error?: MWError;
  /** Missing as long as they may still come. */
  readonly recommendations?: readonly MediaObject[];
  /** The series itself or that of the episode, with its seasons. */
  readonly series?: SeriesObject;
  /** Those of its seasons that are recorded. */
  readonly seasonFolders?: readonly RecordingObject[];
  /** They could not be had. */
  readonly hasNoSeasons?: boolean;
  /** Where the viewer left the series. Null once nothing more will come. */
  readonly recommendedEpisode?: TitleObject | null;
  /** The series has no episode, which a failed request doesn't tell. */
  readonly hasNoEpisode?: boolean;
  /** Of a programme. */
  readonly singleRecording?: RecordingObject;
  /** That of its series. */
  readonly seriesRecording?: RecordingObject;
  readonly playableRecording?: RecordingObject;
}

const NOTHING: DetailsData = { isWhole: false, isMissing: false };

/** What an outage has kept back can still come. */
const isFinal = (error: unknown): boolean =>
  isErrorOfType(error, MWErrorType.HttpNotFound, MWErrorType.InvalidParameter, MWErrorType.NotSupported);

const findSeriesId = (media: MediaObject): string | undefined =>
  isSeries(media) ? media.id : findEpisode(media)?.seriesId;

/**
 * What a page tells about an item. It shows at once what the press knew, and each answer joins as it comes. An answer
 * for an item that has been left is dropped. What fails is asked for again, and the viewer hears of the second failure.
 */
export class Details extends EventEmitter<{ change: [] }> {
  private data = NOTHING;
  private subject: DetailsSubject = {};
  private run = 0;
  private recordingsRequest = 0;
  private readonly mediaRetry = new AutoRetry(() => void this.fetchMedia(this.run, true));
  private readonly othersRetry = new AutoRetry(() => {
    const { media } = this.data;
    if (media) this.fetchOthers(this.run, media, true);
  });

  /** An item within the page of another needs nothing around it. */
  constructor(private readonly isPart = false) {
    super();
  }

  /** The same record until something changes. */
  readonly getData = (): DetailsData => this.data;

  readonly subscribe = (listener: () => void): Unsubscribe => this.on('change', listener);

  open(subject: DetailsSubject): void {
    if (this.run > 0 && isSameSubject(subject, this.subject)) return;
    this.subject = subject;
    const { known: media, selectedSeasonId } = subject;
    this.data = { ...NOTHING, media, selectedSeasonId, isAfterSeries: isSeries(this.data.media) };
    this.notify('change');
    this.mediaRetry.reset();
    this.othersRetry.reset();
    const run = ++this.run;
    void this.fetchMedia(run);
    if (subject.known) this.fetchOthers(run, subject.known);
  }

  /** After a playback, a purchase, or whatever else may have changed what the viewer can do. The page stays meanwhile. */
  async refresh(): Promise<void> {
    await waitForBookmarks();
    if (!this.data.isWhole) return;
    const run = ++this.run;
    await this.fetchMedia(run);
    const { media } = this.data;
    if (run === this.run && media) this.fetchOthers(run, media);
  }

  /** For a viewer who doesn't want to wait for the next attempt. */
  tryAgain(): void {
    this.mediaRetry.cancel();
    this.change(this.run, { error: undefined });
    void this.fetchMedia(this.run, true);
  }

  /** Of a programme, whenever the recordings have changed. */
  async refreshRecordings(): Promise<void> {
    const { media, playableRecording } = this.data;
    if (!isEvent(media)) return;
    await this.fetchRecordings(this.run, media);
    // The programme may have had its bookmark.
    if (playableRecording && !this.data.playableRecording) await this.refresh();
  }

  dispose(): void {
    this.run++;
    this.mediaRetry.cancel();
    this.othersRetry.cancel();
  }

  private change(run: number, change: Partial<DetailsData>): void {
    if (run !== this.run) return;
    this.data = { ...this.data, ...change };
    this.notify('change');
  }

  private async fetchMedia(run: number, isRetry = false): Promise<void> {
    const { isWhole, media: known } = this.data;
    try {
      const media = await fetchDetails(this.subject);
      if (run !== this.run) return;
      // Not every back office names the airings again.
      if (isTitle(media) && isTitle(known) && media.events.length === 0) media.events = known.events;
      this.mediaRetry.reset();
      this.change(run, { media, isWhole: true, error: undefined });
      if (isTitle(media)) void media.latePrices?.then(() => this.change(run, {}));
      if (!known) this.fetchOthers(run, media);
      // A tile doesn't always know to which series its episode belongs.
      else if (!this.isPart && !findSeriesId(known)) void this.fetchSeries(run, media);
    } catch (error) {
      Log.error(TAG, 'The details could not be loaded', error);
      if (run !== this.run) return;
      if (!isFinal(error)) {
        this.mediaRetry.schedule();
        // A service that never answers has kept the viewer waiting long enough.
        const isOverdue = isRetry || isErrorOfType(error, MWErrorType.HttpTimeout);
        if (isOverdue && !known) this.change(run, { error: MWError.fromUnknown(error) });
        // What is shown already is still true.
      } else if (!isWhole) {
        // What was recorded outlives the guide.
        const [recording] = isEvent(known) ? await this.fetchRecordings(run, known) : [];
        const found = recording?.event ? { media: recording.event, isWhole: true } : { isMissing: true };
        this.change(run, { ...found, error: undefined });
      }
    }
  }

  private fetchOthers(run: number, media: MediaObject, isRetry = false): void {
    if (isEvent(media)) void this.fetchRecordings(run, media);
    if (this.isPart) return;
    void this.fetchRecommendations(run, media);
    void this.fetchSeries(run, media, isRetry);
    if (isSeries(media)) void this.fetchRecommendedEpisode(run, media);
  }

  private async fetchRecommendations(run: number, media: MediaObject): Promise<void> {
    if (this.data.recommendations?.length) return;
    const source = isEvent(media) ? RecommendationsSource.Epg : RecommendationsSource.Vod;
    try {
      this.change(run, {
        recommendations: await mw.catalog.getRecommendations(RECOMMENDATIONS_COUNT, [source], media),
      });
    } catch (error) {
      Log.error(TAG, 'No recommendations for', media, error);
      this.change(run, { recommendations: [] });
      this.retryOthers(run, error);
    }
  }

  private async fetchSeries(run: number, media: MediaObject, isRetry = false): Promise<void> {
    const id = findSeriesId(media);
    if (!id || this.data.series) return;
    const { vendor } = media;
    try {
      const series = await mw.catalog.getSeriesById(id, { vendor });
      const descendingOrder = series.seasonSortDescending;
      const [seasons, seasonFolders] = await Promise.all([
        mw.catalog.getSeriesSeasonsById(id, { vendor, descendingOrder }),
        fetchSeasonFolders(series),
      ]);
      const recorded = compactMap(seasonFolders, (folder) => folder.series);
      series.seasons = unique([...seasons, ...recorded], 'id');
      this.change(run, { series, seasonFolders, hasNoSeasons: false });
    } catch (error) {
      Log.error(TAG, 'No seasons of the series', id, error);
      if (isRetry || isFinal(error)) this.change(run, { hasNoSeasons: true });
      this.retryOthers(run, error);
    }
  }

  private retryOthers(run: number, error: unknown): void {
    if (run === this.run && !isFinal(error)) this.othersRetry.schedule();
  }

  private async fetchRecommendedEpisode(run: number, series: SeriesObject): Promise<void> {
    try {
      const recommendedEpisode = await mw.catalog.getRecommendedEpisode(series);
      this.change(run, { recommendedEpisode, hasNoEpisode: !recommendedEpisode });
    } catch (error) {
      Log.error(TAG, 'No recommended episode of', series, error);
      this.change(run, { recommendedEpisode: this.data.recommendedEpisode ?? null });
    }
  }

  private async fetchRecordings(run: number, event: EventObject): Promise<readonly SingleRecording[]> {
    // Two quick changes ask twice, and the first answer may come last.
    const request = ++this.recordingsRequest;
    try {
      const recordings = await mw.pvr.getRecordings({ media: event });
      const singles = recordings.filter(isSingleRecording);
      const found = {
        singleRecording: singles[0],
        seriesRecording: recordings.find(isSeriesRecording),
        playableRecording: findPlayableRecording(singles),
      };
      if (request === this.recordingsRequest) this.change(run, found);
      return singles;
    } catch (error) {
      Log.info(TAG, 'No recordings of', event, error);
      return [];
    }
  }
}

const IDENTITY = ['mediaId', 'mediaType', 'softlink', 'selectedSeasonId'] as const;

function isSameSubject(first: DetailsSubject, second: DetailsSubject): boolean {
  return IDENTITY.every((name) => first[name] === second[name]);
}
