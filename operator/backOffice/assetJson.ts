import { Vrx8AssetType, Vrx8SortOrder } from '../../src/backoffice/core/wire/vocabulary';
import type { Asset, GuideEvent, Trailer, Work } from '../catalogue/assets';
import { RATING_AUTHORITY } from '../catalogue/assets';
import { GENRE_NAMES } from '../catalogue/words/genreNames';
import type { Language } from '../language';
import type { JsonRecord } from '../server/request';
import { streamUrl } from '../streams/streamSource';
import { assetImages } from './assetImages';

export interface View {
  readonly origin: string;
  readonly language: Language;
  /** Synopses and people are sent only when named here. Absent: everything. */
  readonly fields?: readonly string[];
}

export function assetJson(asset: Asset, view: View): JsonRecord {
  const { origin, language } = view;
  return {
    ...referenceJson(asset, view),
    taxonomyTerms: { genres: { [asset.genre]: GENRE_NAMES[asset.genre][language] } },
    externalResources: { image: assetImages(asset, origin, language), stream: ownStreams(asset, origin) },
    ...('synopsis' in asset && workJson(asset, view)),
    ...('durationS' in asset && { duration: asset.durationS }),
    ...particularsJson(asset, view),
  };
}

function referenceJson({ uid, type, title }: Asset, { language }: View): JsonRecord {
  return { uid, assetType: type, title: title[language] };
}

function workJson(work: Work<Vrx8AssetType>, { language, fields }: View): JsonRecord {
  const onRequest = {
    description: work.synopsis[language],
    longDescription: (work.longSynopsis ?? work.synopsis)[language],
    actors: work.actors?.map((person) => person[language]),
    directors: work.directors?.map((person) => person[language]),
  };
  return {
    releaseYear: work.year,
    parentalRatings: ratingsJson(work),
    ...Object.fromEntries(Object.entries(onRequest).filter(([name]) => fields?.includes(name) ?? true)),
  };
}

function particularsJson(asset: Asset, view: View): JsonRecord {
  const { language } = view;
  switch (asset.type) {
    case Vrx8AssetType.Movie:
      return asset.trailer ? { relations: trailerRelations(asset.trailer, view) } : {};
    case Vrx8AssetType.Trailer:
    case Vrx8AssetType.Show:
      return {};
    case Vrx8AssetType.EpgStation:
      return {
        callSign: asset.title[language],
        channelNumber: asset.number,
        isRadio: asset.kind === 'radio',
        isFast: asset.kind === 'fast',
      };
    case Vrx8AssetType.EpgEvent:
      return guideEventJson(asset, view);
    case Vrx8AssetType.Series:
      return { seasonSortOrder: Vrx8SortOrder.Ascending, episodeSortOrder: Vrx8SortOrder.Ascending };
    case Vrx8AssetType.Season:
      return { number: asset.number, relations: { 'season-series': [referenceJson(asset.series, view)] } };
    case Vrx8AssetType.Episode: {
      const season = { ...referenceJson(asset.season, view), ...particularsJson(asset.season, view) };
      return { number: asset.number, relations: { 'episode-season': [season] } };
    }
    case Vrx8AssetType.Sport:
      return {
        sportsName: asset.sportName[language],
        competitionName: asset.competition[language],
        gameTime: timeJson(asset.startMs),
        teams: asset.teams.map((team, position) => ({ name: team[language], isHome: position === 0 })),
      };
    case Vrx8AssetType.LiveEvent:
      return {
        startTime: timeJson(asset.startMs),
        endTime: timeJson(asset.endMs),
        relations: { 'event-related-asset': [assetJson(asset.match, view)] },
      };
    case Vrx8AssetType.Reel:
      return { orientation: 'horizontal', relations: { reelLinks: [referenceJson(asset.film, view)] } };
  }
}

function guideEventJson(event: GuideEvent, view: View): JsonRecord {
  const { channel, programme, startMs, endMs, catchUpEndMs } = event;
  return {
    stationUid: channel.uid,
    startTime: timeJson(startMs),
    endTime: timeJson(endMs),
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

function trailerRelations(trailer: Trailer, view: View): JsonRecord {
  const reference = referenceJson(trailer, view);
  return {
    trailer: [reference],
    preview: [{ ...reference, externalResources: { stream: ownStreams(trailer, view.origin) } }],
  };
}

/** A reel and a preview play without a ticket. */
function ownStreams(asset: Asset, origin: string): object[] | undefined {
  if (asset.type !== Vrx8AssetType.Reel && asset.type !== Vrx8AssetType.Trailer) return undefined;
  return (['dash', 'hls'] as const).map((format) => ({
    id: `${asset.uid}-${format}`,
    metadata: {
      streamType: format,
      cdnUrl: streamUrl(origin, { kind: 'onDemand', id: asset.uid, durationS: asset.durationS }, format),
    },
  }));
}

function ratingsJson({ rating }: Work<Vrx8AssetType>): object[] {
  return [{ mediaAuthority: RATING_AUTHORITY, rating }];
}

function timeJson(timeMs: number): string {
  return new Date(timeMs).toISOString();
}
