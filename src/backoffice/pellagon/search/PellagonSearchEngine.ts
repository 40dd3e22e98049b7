/*
 * Turns one query into a set of promised lists, one entry for each kind of result that was asked
 * for, so a caller can show a list as soon as it arrives. Guide, on-demand and recording searches
 * start together, and two of them are shared: the coming programmes serve both the current and the
 * future list, and the recordings serve both their own list and the summary. The summary mixes
 * past, current, recorded and future programmes under one limit. Answers come from vendors, the
 * guide and the recordings portal, and pass through the mappers before they are merged or
 * filtered.
 */
import { fieldsOf, idOf, recordsOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { Log } from '../../../core/log';
import { broadcastNowMs } from '../../../core/serverClock';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import type { SearchResult } from '../../../model/catalog/search';
import { SearchSource } from '../../../model/catalog/search';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import { adapterContext } from '../../core/AdapterContext';
import { requestTo } from '../../core/http/JsonRequest';
import type { LimitedQuery } from '../../core/searchWhenLoaded';
import { GUIDE_FUTURE_MS, GUIDE_PAST_MS } from '../catalogue/series';
import { eventsFromJson } from '../mappers/eventMapper';
import { mediaFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { RecordingEndpoints } from '../protocol/portalEndpoints';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';
import { askEach } from '../transport/askEach';

/** Asks for all lists of a search side by side. It knows no channels. One that fails leaves the others alone. */
export class PellagonSearchEngine {
  constructor(private readonly adapter: PellagonAdapter) {}

  search(query: LimitedQuery): SearchResult {
    const asks = (source: SearchSource) => query.sources.includes(source);
    // The summary needs the recordings only if they may show among the programmes. A query for
    // EpgSummary alone with showRecordingsInTV off sends nothing to the recordings portal.
    const withRecordings = asks(SearchSource.Pvr) || (asks(SearchSource.EpgSummary) && query.showRecordingsInTV);
    const recordings = withRecordings ? this.searchRecordings(query) : Promise.resolve([]);
    const coming = asks(SearchSource.Epg) ? this.searchGuide(query, false) : Promise.resolve([]);
    // A source that was not asked for leaves its key out, since spreading false adds nothing. A
    // missing list therefore means "not asked", and an empty one "nothing found".
    return {
      ...(asks(SearchSource.Epg) && {
        epgPast: this.searchGuide(query, true),
        epgNow: coming.then((events) => events.filter(({ isNow }) => isNow)),
        epgFuture: coming.then((events) => events.filter(({ isNow }) => !isNow)),
      }),
      ...(asks(SearchSource.EpgSummary) && { epgSummary: this.summarize(query, recordings) }),
      ...(asks(SearchSource.Pvr) && { epgPvr: recordings }),
      ...(asks(SearchSource.Vod) && { vod: this.searchOnDemand(query) }),
    };
  }

  private async searchOnDemand(query: LimitedQuery): Promise<MediaObject[]> {
    const { commands, configuration, entitlements, series } = this.adapter;
    const search = { phrase: query.phrase, limit: query.limit };
    // Each vendor is asked for the full limit, because the others may find nothing or fail.
    const lists = await askEach(entitlements.getVendors(), async (vendor) => {
      const answer = await commands.ask(command('vod_search_media', search, vendor));
      series.note(answer);
      return mediaFromJson(answer, configuration.ratingScale);
    });
    // The best of each vendor come first, or one would hide all others.
    const places = Array.from({ length: query.limit }, (_, place) => place);
    // Takes the first of each list, then the second of each, and so on. With a limit of 4 and the
    // lists s1, s2, s3 and a1, a2 the result is s1, a1, s2, a2. A list that is too short adds
    // nothing at its missing places.
    return places.flatMap((place) => lists.flatMap((list) => list[place] ?? [])).slice(0, query.limit);
  }

  /** Of what has been, only what can still be watched, and episodes: their series may be. */
  private async searchGuide(query: LimitedQuery, isPast: boolean): Promise<EventObject[]> {
    const { commands, guideFacts } = this.adapter;
    // Read once, so that both ends of the window are counted from the same moment.
    const nowMs = broadcastNowMs();
    const times = isPast
      ? { fromMs: nowMs - GUIDE_PAST_MS, toMs: nowMs }
      : { fromMs: nowMs, toMs: nowMs + GUIDE_FUTURE_MS };
    const search = { phrase: query.phrase, limit: query.limit };
    const { events } = await commands.ask(command('tv_search_events', search, { ...times, catchUpOnly: isPast }));
    const found = eventsFromJson(events, guideFacts);
    // This filter runs after the service has applied the limit, so the past list may be shorter
    // than the limit even when more would match.
    return isPast ? found.filter((event) => findEpisode(event) || event.hasTstv) : found;
  }

  /** An episode stands for its folder, which is shown once. */
  private async searchRecordings(query: LimitedQuery): Promise<RecordingObject[]> {
    // Comes before the sign-in is asked for, so a setup without network recordings gets an empty
    // list and no request.
    if (!adapterContext.settings.isNPVRPossible) return [];
    const accountId = requirePellagonSignIn().getIdentity().id;
    const { search } = await this.adapter.recordingSearch.ask({
      ...requestTo(RecordingEndpoints.search_ndvr, {}),
      queryParams: { type: 'keyword', accountId, kwds: query.phrase },
      secret: true,
    });
    const hits = recordsOf(fieldsOf(fieldsOf(search).hits).hits);
    // Without hits the two lists of recordings below need not be loaded.
    if (hits.length === 0) return [];
    // Folders are looked up here by their id, while the hits themselves are matched against the
    // single recordings only.
    const all = new Map((await this.adapter.getRecordings({})).map((recording) => [recording.id, recording]));
    const programmes = await this.adapter.getRecordings({ type: RecordingType.Single });
    // A hit is dropped if its recording is not among the single ones or is blocked. Otherwise its
    // folder takes its place, and a recording without a folder, or whose folder is not in the
    // list, stands for itself.
    const found = hits.flatMap((hit) => {
      const id = idOf(fieldsOf(hit._source).recordingId);
      const recording = programmes.find((candidate) => candidate.id === id);
      if (!recording || recording.isBlocked()) return [];
      const folderId = recording.parentRecordingId ?? recording.customProperties.virtualParentRecordingId;
      return all.get(folderId ?? '') ?? recording;
    });
    // Doubles go before the cut, so the limit counts different entries: three episodes of one
    // folder use up one place, not three. The request carries no limit, so this is where it is
    // applied.
    return unique(found, 'id').slice(0, query.limit);
  }

  /** The portal of the recordings may be out of reach, or silent: the programmes don't wait for it. */
  private async summarize(query: LimitedQuery, recordings: Promise<MediaObject[]>): Promise<MediaObject[]> {
    const { limit } = query;
    // Past and coming programmes get half each, rounded up: a limit of 5 asks for 3 and 3. The
    // surplus is cut off at the end.
    const half = { ...query, limit: Math.ceil(limit / 2) };
    const [past, coming, recorded] = await Promise.all([
      this.searchGuide(half, true),
      this.searchGuide(half, false),
      waitAtMost(SECOND_MS, recordings).catch((error: unknown) => {
        // Nothing is returned here, so a failure leaves recorded undefined and the summary goes on
        // with the programmes alone.
        Log.warn('PellagonSearchEngine', 'The recordings can not be searched', error);
      }),
    ]);
    const onNow = coming.filter(({ isNow }) => isNow);
    // The order decides what survives the cut. With a limit of 10, five past programmes and one
    // that is on now leave four places for recordings, and future programmes only get what those
    // don't fill.
    return [...past, ...onNow, ...(recorded ?? []), ...coming.filter(({ isNow }) => !isNow)].slice(0, limit);
  }
}
