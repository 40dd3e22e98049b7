import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { getNextProgrammes, pickProgrammes } from '../../backoffice/core/nextProgrammes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { shuffled } from '../../core/random';
import type { RecommendationsQuery } from '../../model/catalog/search';
import { RecommendationsSource } from '../../model/catalog/search';
import type { EventObject } from '../../model/media/EventObject';
import { isEvent, isSeries, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { genresIntersect } from '../../model/media/metadataFacts';

const FILMS_TO_PICK_FROM = 50;
const FILMS_LIFETIME_MINUTES = 60;

const MOST_SIMILAR = 10;
const MOST_GENERAL = 20;

/** Knows nothing of the viewer's taste. It keeps nothing either: guide and films come from the catalogue's caches. */
export function pickRecommendations({ sources, media }: RecommendationsQuery): Promise<MediaObject[]> {
  return sources.includes(RecommendationsSource.Vod) ? pickFilms(media) : pickNextProgrammes(media);
}

/** What follows on the channel of a programme, or anything of the first channels. */
async function pickNextProgrammes(media: MediaObject | undefined): Promise<EventObject[]> {
  const readGuide = (request: GuideRequest) => mw.catalog.getEPG(request);
  const lineUp = await mw.catalog.getChannels();
  if (!isEvent(media)) return pickProgrammes(lineUp, MOST_GENERAL, readGuide);
  const channels = lineUp.filter(({ id }) => id === media.channelId);
  const programmes = await getNextProgrammes(channels, readGuide);
  return (mw.configuration.epgRecommendationsShuffled ? shuffled(programmes) : programmes).slice(0, MOST_SIMILAR);
}

/** By genre, from what the operator has chosen for that. */
async function pickFilms(media: MediaObject | undefined): Promise<MediaObject[]> {
  const films = await fetchFilms();
  if (!media) return shuffled(films).slice(0, MOST_GENERAL);
  const others = films.filter(({ id }) => id !== media.id);
  const work = isEvent(media) ? media.title : media;
  const similar = isTitle(work) || isSeries(work) ? others.filter(genresIntersect(work)) : [];
  return (similar.length > 0 ? similar : others).slice(0, MOST_SIMILAR);
}

async function fetchFilms(): Promise<readonly MediaObject[]> {
  const { recommendationsSupported, vodRecommendationsFilter: value } = mw.configuration;
  const filter = { value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: FILMS_LIFETIME_MINUTES };
  const pageSize = FILMS_TO_PICK_FROM;
  try {
    if (value) return (await mw.catalog.getContent([filter], { pageSize }).next()).value;
    // Some back offices have a list for everybody.
    const query = { offset: 0, pageSize, sources: [RecommendationsSource.Vod] };
    return recommendationsSupported ? await boProxy.bo.getRecommendations(query) : [];
  } catch (error) {
    Log.error('pickRecommendations', 'There are no films to pick from', error);
    return [];
  }
}
