/*
 * Builds the JSON of catalogue assets as clients receive it. `assetJson` lays the common parts
 * down first, then adds what works, timed assets and the single types have of their own. Related
 * assets go in as a short reference where a pointer will do, and in full where the client needs
 * the details, which makes the building recursive. The view passes through all levels, so nested
 * assets follow the same origin, language, requested fields and channel rights.
 */
import { Vrx8AssetType, Vrx8SortOrder } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset, Channel, Film, GuideEvent, Trailer, Work } from '../catalogue/assets';
import type { Language } from '../language';
import { assetImages, CTA_PURPOSES } from '../pictures/assetImages';
import type { JsonRecord } from '../server/request';
import { streamUrl } from '../streams/streamSource';
import { deepLinksJson, genresJson, ratingsJson, tagsJson, workDetailsJson } from './assetDescriptions';

/**
 * Also the order in which the streams are listed: DASH first, then HLS.
 */
const FORMATS = ['dash', 'hls'] as const;

/** In seconds: a call to action shows soon after the start, and once more when the viewer has settled. */
const CTA_WINDOWS = [
  { displayStartTime: 10, displayEndTime: 25 },
  { displayStartTime: 600, displayEndTime: 615 },
];
const HOME_COUNTRY = 'IL';

export interface View {
  readonly origin: string;
  readonly language: Language;
  /** Synopses, people and other details are sent only when named here. Absent: everything. */
  readonly fields?: readonly string[];
  /** Whether the household may watch it. */
  hasChannel(channel: Channel): boolean;
}

/**
 * Later spreads win over earlier ones, so `particularsJson` has the last word on a shared key. The
 * `in` tests go by the shape of the record instead of its type; where one fails, `false` is
 * spread, which adds nothing.
 */
export function assetJson(asset: Asset, view: View): JsonRecord {
  const { origin, language } = view;
  return {
    ...referenceJson(asset, view),
    taxonomyTerms: { genres: genresJson(asset, language), tags: tagsJson(asset, language) },
    externalResources: {
      image: assetImages(asset, origin, language),
      stream: ownStreams(asset, origin),
      deepLink: deepLinksJson(asset),
    },
    ...('synopsis' in asset && workJson(asset, view)),
    ...('durationS' in asset && { duration: String(asset.durationS) }),
    ...particularsJson(asset, view),
  };
}

/**
 * Holds no relations, so a reference ends the nesting. Use it where full JSON would pull in more
 * assets than needed.
 */
function referenceJson({ uid, type, title }: Asset, { language }: View): JsonRecord {
  return { uid, assetType: type, title: title[language] };
}

function workJson(work: Work<Vrx8AssetType>, { language, fields }: View): JsonRecord {
  const details = Object.entries(workDetailsJson(work, language));
  // Year and ratings are sent regardless of `fields`; the filter touches only the details. With
  // `['actors']` the actors alone remain, with an empty list none do, and without a list
  // `includes` isn't called and `?? true` keeps everything.
  return {
    releaseYear: work.year,
    parentalRatings: ratingsJson(work),
    ...Object.fromEntries(details.filter(([name]) => fields?.includes(name) ?? true)),
  };
}

/**
 * There is no default case: under strict null checks a new asset type fails to compile here until
 * it gets its own.
 */
function particularsJson(asset: Asset, view: View): JsonRecord {
  const { language } = view;
  switch (asset.type) {
    case Vrx8AssetType.Movie:
      return { relations: filmRelations(asset, view) };
    case Vrx8AssetType.Trailer:
    case Vrx8AssetType.Show:
      return {};
    case Vrx8AssetType.EpgStation:
      return {
        callSign: asset.title[language],
        channelNumber: asset.number,
        isRadio: asset.kind === 'radio',
        isFast: asset.kind === 'fast',
        isSubscribed: view.hasChannel(asset),
      };
    case Vrx8AssetType.EpgEvent:
      return guideEventJson(asset, view);
    case Vrx8AssetType.Series:
      return { seasonSortOrder: Vrx8SortOrder.Ascending, episodeSortOrder: Vrx8SortOrder.Ascending };
    case Vrx8AssetType.Season:
      return { number: asset.number, relations: { 'season-series': [referenceJson(asset.series, view)] } };
    // The season brings its own particulars along, so an episode leads to its series in one reply:
    // episode, season, series.
    case Vrx8AssetType.Episode: {
      const season = { ...referenceJson(asset.season, view), ...particularsJson(asset.season, view) };
      return { number: asset.number, relations: { 'episode-season': [season] } };
    }
    // The order of the teams has a meaning: the first plays at home. The season is the year of the
    // start in UTC, so a match at 23:30 UTC on the last day of December belongs to the old year,
    // whatever the viewer's time zone.
    case Vrx8AssetType.Sport:
      return {
        sportsName: asset.sportName[language],
        competitionName: asset.competition[language],
        season: { content: String(new Date(asset.startMs).getUTCFullYear()) },
        stadiumName: asset.stadium[language],
        teamType: asset.teamType,
        featured: asset.isFeatured,
        postponed: false,
        gameTime: timeJson(asset.startMs),
        teams: asset.teams.map((team, position) => ({ name: team[language], isHome: position === 0 })),
      };
    // The match is embedded in full, with teams and stadium; its own particulars hold no further
    // asset, so the recursion ends there.
    case Vrx8AssetType.LiveEvent:
      return {
        startTime: timeJson(asset.startMs),
        endTime: timeJson(asset.endMs),
        countryOfEvent: HOME_COUNTRY,
        languageOfEvent: language,
        relations: { 'event-related-asset': [assetJson(asset.match, view)] },
      };
    case Vrx8AssetType.Reel:
      return { orientation: 'vertical', relations: { reelLinks: [referenceJson(asset.film, view)] } };
  }
}

function guideEventJson(event: GuideEvent, view: View): JsonRecord {
  const { channel, programme, startMs, endMs, catchUpEndMs } = event;
  // Channels whose number divides by five get their schedule times without the closing Z. Channel
  // 7 leaves 2, so `slice(0, undefined)` keeps '18:00:00.000Z' whole; channel 10 leaves 0, and
  // `slice(0, -1)` makes it '18:00:00.000'. The end of catch-up below goes through `timeJson`
  // directly and keeps its Z.
  const scheduleTimeJson = (timeMs: number) => timeJson(timeMs).slice(0, channel.number % 5 ? undefined : -1);
  // The duration is a number of seconds, from 1,800,000 ms to 1800, whereas `assetJson` writes
  // `durationS` as text. An event without an end of catch-up reports timeshift as off and leaves
  // the end out.
  return {
    stationUid: channel.uid,
    startTime: scheduleTimeJson(startMs),
    endTime: scheduleTimeJson(endMs),
    duration: (endMs - startMs) / 1000,
    live: event.isLive,
    isFast: channel.kind === 'fast',
    isTimeshiftEnabled: catchUpEndMs !== undefined,
    TSTVAvailabilityEnd: catchUpEndMs && timeJson(catchUpEndMs),
    parentalRatings: ratingsJson(programme),
    relations: {
      'event-related-asset': [assetJson(programme, view)],
      'event-epg-station': [referenceJson(channel, view)],
    },
  };
}

function filmRelations({ trailer, promotes }: Film, view: View): JsonRecord | undefined {
  // Undefined drops `relations` from the reply altogether, where an empty object would still be
  // sent.
  if (!trailer && !promotes) return undefined;
  return { ...(trailer && trailerRelations(trailer, view)), cta: promotes && [callToActionJson(promotes, view)] };
}

/**
 * More than a reference, less than the full asset: the promoted film's own relations are left out,
 * so films that promote each other can't recurse without end.
 */
function callToActionJson(film: Film, view: View): JsonRecord {
  return {
    ...referenceJson(film, view),
    duration: film.durationS,
    genres: genresJson(film, view.language),
    externalResources: { image: assetImages(film, view.origin, view.language, CTA_PURPOSES) },
    relationAttributes: CTA_WINDOWS,
  };
}

/**
 * The same trailer goes out twice: as a bare reference, and as a preview that carries its streams
 * and can play at once.
 */
function trailerRelations(trailer: Trailer, view: View): JsonRecord {
  const reference = referenceJson(trailer, view);
  return {
    trailer: [reference],
    preview: [{ ...reference, externalResources: { stream: ownStreams(trailer, view.origin) } }],
  };
}

/**
 * A reel and a preview play without a ticket. A live event only names its formats, in words of its own: the address is in
 * the ticket.
 */
function ownStreams(asset: Asset, origin: string): object[] | undefined {
  // Both entries share the event's uid as their id, so only `streamType` tells them apart.
  if (asset.type === Vrx8AssetType.LiveEvent) {
    return ['application/x-mpegURL', 'DASH_WIDEVINE'].map((streamType) => ({
      id: asset.uid,
      metadata: { streamType },
    }));
  }
  // Undefined for all other types, so their JSON has no `stream`.
  if (asset.type !== Vrx8AssetType.Reel && asset.type !== Vrx8AssetType.Trailer) return undefined;
  const { type, uid: id, durationS } = asset;
  const subject = { kind: 'onDemand', id, durationS, isUpright: type === Vrx8AssetType.Reel } as const;
  // One entry per format, told apart by the suffix: 'reel-1' gives 'reel-1-dash' and 'reel-1-hls'.
  return FORMATS.map((format) => ({
    id: `${id}-${format}`,
    metadata: { streamType: format, cdnUrl: streamUrl(origin, subject, format) },
  }));
}

/**
 * In UTC, with milliseconds and a closing Z. A time that isn't a valid number makes `toISOString`
 * throw a RangeError.
 */
function timeJson(timeMs: number): string {
  return new Date(timeMs).toISOString();
}
