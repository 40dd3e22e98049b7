import { compactMap, unique } from '../../core/lists';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../../core/time';
import type { SearchQuery, SearchResult } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isContent, isEvent, isSeries, isSeriesRecording, isSingleRecording, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { findEpisode } from '../../model/media/mediaParts';
import { SeriesType } from '../../model/media/mediaTypes';
import { BaseMetadata } from '../../model/media/metadata';
import { SeriesObject } from '../../model/media/SeriesObject';
import { getLengthMs } from '../../model/media/timeWindow';
import { RecordingObject } from '../../model/recordings/RecordingObject';
import type { PVRQuota, RecordingCacheData } from '../../model/recordings/recordingTypes';
import {
  PVRRecordingScope,
  PVRSeriesScopeUpdateType,
  RecordingErrorCode,
  RecordingStatus,
  RecordingType,
  SortRecordingsBy,
} from '../../model/recordings/recordingTypes';
import type { GuideRequest } from '../core/adapter/GuideOperations';
import type { RecordingChanges, RecordingRequest, RecordingsQuery } from '../core/adapter/RecordingOperations';
import { BODependantFeatures } from '../core/backOfficeEvents';
import { Vrx8Adapter } from '../json/Vrx8Adapter';

const FEATURES = [BODependantFeatures.PVR, BODependantFeatures.SeriesPVRSeedSeasonSelection];
const RECORDABLE = { isNetworkRecordingAllowed: true };
const CHANNELS = 30;
const FILM_LENGTH_MS = 75 * MINUTE_MS;
const EPISODES_PER_SEASON = 3;
/** Nearly all of it is used from the beginning. */
const FREE_MINUTES = 300;

/**
 * The JSON back office records nothing. With this one a developer's build has a library to manage: films, a series, and
 * recordings that run, wait or have failed. It records from the real guide, and forgets everything at each start.
 */
export class ScriptedRecordingsAdapter extends Vrx8Adapter {
  private library?: Promise<RecordingObject[]>;
  private spaceMinutes = 0;
  private lastId = 0;

  override isFeatureSupported(feature: BODependantFeatures) {
    return FEATURES.includes(feature) || super.isFeatureSupported(feature);
  }

  override async getChannels() {
    const channels = await super.getChannels();
    for (const channel of channels) channel.isNetworkRecordingAllowed = true;
    return channels;
  }

  override async getEPG(request: GuideRequest) {
    const guide = await super.getEPG(request);
    for (const event of [...guide.values()].flat()) event.customProperties = RECORDABLE;
    return guide;
  }

  override async getEventById(id: string) {
    return Object.assign(await super.getEventById(id), { customProperties: RECORDABLE });
  }

  override search(query: SearchQuery): SearchResult {
    const { sources, showRecordingsInTV, phrase } = query;
    const found = Object.entries(super.search(query)).map(([list, items]) => [list, items.then(allowRecording)]);
    const coversRecordings =
      sources.includes(SearchSource.Pvr) || (showRecordingsInTV && sources.includes(SearchSource.Epg));
    return { ...Object.fromEntries(found), ...(coversRecordings && { epgPvr: this.searchLibrary(phrase) }) };
  }

  override async getAllRecordingsCacheData() {
    const states = new Map<string, RecordingCacheData>();
    for (const recording of withChildren(await this.openLibrary())) {
      const { event, series, status, recordingType, parentRecordingId, seedEventId, recordOnlyNewSince } = recording;
      const id = event?.id ?? (parentRecordingId ? undefined : series?.id);
      const isChildRecording = parentRecordingId !== undefined;
      if (id && status) states.set(id, { status, recordingType, isChildRecording, seedEventId, recordOnlyNewSince });
    }
    return states;
  }

  override async getRecordingsStatus(events: readonly EventObject[]) {
    const states = await this.getAllRecordingsCacheData();
    const ids = events.flatMap((event) => [event.id, findEpisode(event)?.seriesId]);
    return new Map([...states].filter(([id]) => ids.includes(id)));
  }

  override async getRecordings(query: RecordingsQuery) {
    const library = await this.openLibrary();
    const { id, media, parentRecording, status, type, sortBy, offset = 0, limit = Infinity } = query;
    let found = parentRecording ? findChildren(library, parentRecording) : library;
    if (id || media) found = withChildren(library);
    if (id) found = found.filter((recording) => recording.id === id);
    if (isEvent(media)) {
      const seriesId = findEpisode(media)?.seriesId;
      found = found.filter(
        ({ event, series, parentRecordingId }) =>
          event?.id === media.id || (seriesId !== undefined && !parentRecordingId && series?.id === seriesId),
      );
    }
    if (isSeries(media)) {
      found = found.filter(({ series, parentRecordingId }) => !parentRecordingId && series?.id === media.id);
    }
    if (type) found = found.filter(({ recordingType }) => recordingType === type);
    if (status) found = found.filter((recording) => hasStatus(recording, status, query.fetchEmptySeries));
    if (sortBy) {
      const sign = sortBy.ascending ? 1 : -1;
      found = [...found].sort((a, b) => sign * compare(a, b, sortBy.type));
    }
    // Whoever holds a record must not see it change.
    return found.slice(offset, offset + limit).map(copy);
  }

  override async getRecordedChildren({ parentRecording, status = [RecordingStatus.Recorded] }: RecordingsQuery) {
    const children = parentRecording ? findChildren(await this.openLibrary(), parentRecording) : [];
    return withChildren(children).filter((child) => isSingleRecording(child) && hasStatus(child, status));
  }

  override async getNPVRQuota(): Promise<PVRQuota> {
    const usedMinutes = countMinutes(await this.openLibrary());
    return { available: this.spaceMinutes, remaining: Math.max(0, this.spaceMinutes - usedMinutes) };
  }

  override async scheduleRecording({ type, event, scope, guardTimes, ...request }: RecordingRequest) {
    const library = await this.openLibrary();
    const fields = {
      isDeleteProtected: request.isDeleteProtected ?? false,
      guardTimeStart: guardTimes?.start ?? 0,
      guardTimeEnd: guardTimes?.end ?? 0,
    };
    const episode = findEpisode(event);
    const recording =
      type === RecordingType.Series && episode
        ? Object.assign(this.createFolder(event, undefined, []), fields, {
            channelId: request.boundChannelId,
            seedEventId: scope === PVRRecordingScope.OnlyNext ? event.id : undefined,
            seedSeriesNumber: request.startingSeason,
            recordOnlyNewSince: scope === PVRRecordingScope.OnlyNew ? new Date() : undefined,
          })
        : Object.assign(await this.record(event), fields);
    library.push(recording);
    return recording;
  }

  override async updateRecording(
    { id }: RecordingObject,
    { guardTimes, isDeleteProtected, ...changes }: RecordingChanges,
  ) {
    const recording = withChildren(await this.openLibrary()).find((held) => held.id === id);
    if (!recording) return;
    recording.guardTimeStart = guardTimes?.start ?? recording.guardTimeStart;
    recording.guardTimeEnd = guardTimes?.end ?? recording.guardTimeEnd;
    recording.isDeleteProtected = isDeleteProtected ?? recording.isDeleteProtected;
    const scope = changes.modifySeriesScope;
    switch (scope?.type) {
      case PVRSeriesScopeUpdateType.ChangeStartingSeason:
        recording.seedSeriesNumber = scope.startingSeason ?? undefined;
        break;
      case PVRSeriesScopeUpdateType.TurnOnOnlyNext:
        recording.seedEventId = scope.eventId;
        break;
      case PVRSeriesScopeUpdateType.TurnOnOnlyNew:
        recording.recordOnlyNewSince = new Date();
        break;
      case PVRSeriesScopeUpdateType.TurnOffOnlyNext:
      case PVRSeriesScopeUpdateType.TurnOffOnlyNew:
        recording.seedEventId = recording.recordOnlyNewSince = undefined;
    }
  }

  override async deleteRecordings(recordings: readonly RecordingObject[]) {
    const ids = recordings.map(({ id }) => id);
    this.library = Promise.resolve(without(await this.openLibrary(), ({ id }) => ids.includes(id)));
  }

  override async cancelRecordings(recordings: readonly RecordingObject[]) {
    await this.deleteRecordings(recordings.filter(isSingleRecording));
    const ids = recordings.filter(isSeriesRecording).map(({ id }) => id);
    for (const series of (await this.openLibrary()).filter(({ id }) => ids.includes(id))) {
      series.status = RecordingStatus.Suspended;
      series.recordings = without(series.recordings ?? [], ({ status }) => status === RecordingStatus.Scheduled);
    }
  }

  override async resumeRecordings(recordings: readonly RecordingObject[]) {
    const ids = recordings.map(({ id }) => id);
    for (const recording of await this.openLibrary()) {
      if (ids.includes(recording.id)) recording.status = RecordingStatus.Active;
    }
  }

  private async searchLibrary(phrase: string): Promise<RecordingObject[]> {
    const isFound = ({ name }: RecordingObject) => name.toLowerCase().includes(phrase.toLowerCase());
    return withChildren(await this.openLibrary())
      .filter((recording) => hasStatus(recording, [RecordingStatus.Recorded]) && isSingleRecording(recording))
      .filter(isFound)
      .map(copy);
  }

  private openLibrary(): Promise<RecordingObject[]> {
    this.library ??= this.fillLibrary().catch((error: unknown) => {
      this.library = undefined;
      throw error;
    });
    return this.library;
  }

  private async fillLibrary(): Promise<RecordingObject[]> {
    const channels = (await this.getChannels()).filter(
      ({ isSubscribed, isRadio, isFast }) => isSubscribed && !isRadio && !isFast,
    );
    const [serialChannel] = channels;
    if (!serialChannel) return [];
    const nowMs = Date.now();
    const read = (of: readonly ChannelObject[], fromDay: number, toDay: number) =>
      this.getEPG({
        channels: of,
        startTime: new Date(nowMs + fromDay * DAY_MS),
        endTime: new Date(nowMs + toDay * DAY_MS),
      });
    const [guide, episodes] = await Promise.all([
      read(channels.slice(0, CHANNELS), -1, 1),
      read([serialChannel], -5, 2),
    ]);
    const films = [...guide.values()].map((events) => events.filter(isFilm));

    const past = films.flatMap((events) => events.filter(({ isPast }) => isPast).slice(0, 2));
    const running = compactMap(films, (events) => events.find(({ isNow }) => isNow)).slice(0, 1);
    const planned = compactMap(films, (events) => events.findLast(({ isFuture }) => isFuture)).slice(0, 4);
    const singles = await Promise.all(
      unique([...past, ...running, ...planned], 'name').map((event) => this.record(event)),
    );
    const [failed, kept] = singles;
    if (failed) {
      const errorCode = RecordingErrorCode.QuotaExceeded;
      Object.assign(failed, { status: RecordingStatus.Failed, errorCode, contents: [] });
    }
    if (kept) kept.isDeleteProtected = true;

    const series = await this.recordSeries([...episodes.values()].flat());
    const library = [...singles, ...series];
    this.spaceMinutes = countMinutes(library) + FREE_MINUTES;
    return library;
  }

  /** Of two seasons, the planned episodes with those that are there. */
  private async recordSeries(events: readonly EventObject[]): Promise<RecordingObject[]> {
    const nameOf = (event: EventObject) => findEpisode(event)?.seriesName;
    const seasonsOf = (name?: string) =>
      unique(compactMap(events, (event) => (nameOf(event) === name ? findEpisode(event)?.seasonNumber : undefined)));
    const name = unique(events.map(nameOf)).find((candidate) => candidate && seasonsOf(candidate).length > 1);
    const first = events.find((event) => nameOf(event) === name);
    if (!name || !first) return [];
    const folders = seasonsOf(name)
      .sort((a, b) => a - b)
      .slice(0, 2)
      .map(async (season) => {
        const ofSeason = events.filter(
          (event) => nameOf(event) === name && findEpisode(event)?.seasonNumber === season,
        );
        const episodes = unique(ofSeason, (event) => findEpisode(event)?.number);
        const chosen = [
          ...episodes.filter(({ isPast }) => isPast).slice(0, EPISODES_PER_SEASON),
          ...episodes.filter(({ isFuture }) => isFuture).slice(0, 1),
        ];
        return this.createFolder(
          ofSeason[0] ?? first,
          season,
          await Promise.all(chosen.map((event) => this.record(event))),
        );
      });
    return [this.createFolder(first, undefined, await Promise.all(folders))];
  }

  private async record(event: EventObject): Promise<RecordingObject> {
    const whole = event.isPast ? await this.getEventById(event.id) : event;
    // The back office gives tickets and bookmarks by the id, so a recording has that of its programme.
    const recording = new RecordingObject(event.id, RecordingType.Single, event.name);
    const status = event.isPast
      ? RecordingStatus.Recorded
      : event.isNow
        ? RecordingStatus.Recording
        : RecordingStatus.Scheduled;
    return Object.assign(recording, {
      event,
      status,
      channelId: event.channelId,
      contents: [whole.getPlayable()].filter(isContent),
      pictures: event.pictures,
      pcRatings: event.pcRatings,
      bookmark: whole.bookmark,
      duration: getLengthMs(event) / SECOND_MS,
      expiryDate: new Date(event.end.getTime() + 30 * DAY_MS),
    });
  }

  private createFolder(event: EventObject, season: number | undefined, recordings: RecordingObject[]): RecordingObject {
    const { seriesId = '', seasonId = '', seriesName = '' } = findEpisode(event) ?? {};
    const kind = season === undefined ? SeriesType.Series : SeriesType.Season;
    const id = season === undefined ? seriesId : seasonId;
    const folder = new RecordingObject(`folder-${id}-${++this.lastId}`, RecordingType.Series, seriesName);
    for (const child of recordings) child.parentRecordingId = folder.id;
    return Object.assign(folder, {
      status: RecordingStatus.Active,
      recordings,
      pictures: event.pictures,
      series: new SeriesObject(id, seriesName, new BaseMetadata(), kind, season),
    });
  }
}

function allowRecording(found: MediaObject[]): MediaObject[] {
  const events = found.flatMap((media) => (isTitle(media) ? media.events : isEvent(media) ? media : []));
  for (const event of events) event.customProperties = RECORDABLE;
  return found;
}

function isFilm(event: EventObject): boolean {
  return !findEpisode(event) && getLengthMs(event) >= FILM_LENGTH_MS;
}

function copy(recording: RecordingObject): RecordingObject {
  const { id, recordingType, name } = recording;
  return Object.assign(new RecordingObject(id, recordingType, name), recording);
}

function withChildren(recordings: readonly RecordingObject[]): RecordingObject[] {
  return recordings.flatMap((recording) => [recording, ...withChildren(recording.recordings ?? [])]);
}

/** As they are now: whoever asks may hold an older record. */
function findChildren(library: readonly RecordingObject[], { id }: RecordingObject): readonly RecordingObject[] {
  return withChildren(library).find((recording) => recording.id === id)?.recordings ?? [];
}

/** A folder that has become empty goes with its last recording. */
function without(
  recordings: readonly RecordingObject[],
  isGone: (recording: RecordingObject) => boolean,
): RecordingObject[] {
  return recordings.filter((recording) => {
    if (isGone(recording)) return false;
    if (!recording.recordings?.length) return true;
    recording.recordings = without(recording.recordings, isGone);
    return recording.recordings.length > 0 || !recording.parentRecordingId;
  });
}

function hasStatus(recording: RecordingObject, wanted: readonly RecordingStatus[], withEmptySeries = false): boolean {
  const { status, recordings = [] } = recording;
  if (isSingleRecording(recording)) return status !== undefined && wanted.includes(status);
  if (withEmptySeries && status === RecordingStatus.Active) return true;
  return recordings.some((child) => hasStatus(child, wanted));
}

function countMinutes(recordings: readonly RecordingObject[]): number {
  const done = withChildren(recordings).filter(
    ({ status }) => status === RecordingStatus.Recorded || status === RecordingStatus.Recording,
  );
  return Math.round(done.reduce((sum, { duration }) => sum + duration, 0) / (MINUTE_MS / SECOND_MS));
}

function compare(a: RecordingObject, b: RecordingObject, by: SortRecordingsBy): number {
  if (by === SortRecordingsBy.Name) return a.name.localeCompare(b.name);
  const [first, second] = [a, b].map((recording) =>
    Math.max(
      0,
      ...withChildren([recording]).map(({ event, expiryDate }) =>
        ((by === SortRecordingsBy.ExpiryDate ? expiryDate : event?.start) ?? new Date(0)).getTime(),
      ),
    ),
  );
  return (first ?? 0) - (second ?? 0);
}
