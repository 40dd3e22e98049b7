/*
 * Describes titles, each a work together with the way it is watched, on demand or on television.
 * Most properties are read from the work alone. What depends on broadcasts, such as the event
 * count, the wish list and the recommendations, goes through `airingsOf`, which is empty for a
 * title that isn't aired.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { unique } from '../../../src/core/lists';
import { findMoreLikeThis } from '../../catalogue/moreLikeThis';
import { contentsOf } from './contents';
import { descriptions, people } from './descriptions';
import type { Title } from './items';
import { findTitle, isAired, isEpisode, isOnDemand, titleIdOf, titleOf, titlesOf } from './items';
import { personal } from './personal';
import { propertiesOf } from './propertiesOf';
import type { Inquiry, Schema } from './schema';
import { holderOf } from './series';

type Work = Title['work'];

export const titles: Schema<'Title'> = {
  idOf: titleIdOf,
  find: (id, { catalogue }) => findTitle(id, catalogue),
  properties: {
    ...propertiesOf({ ...descriptions, ...people, ...personal }, ({ work }: Title) => work),
    // On television an episode goes by the name of its series, and `EpisodeName` tells its own.
    // Episode "Pilot" of series "Harbour" is thus named "Harbour" there, but "Pilot" on demand.
    Name: ({ work, isOnTv }, { language }) => (isOnTv && isEpisode(work) ? work.season.series : work).title[language],
    // The English title, whatever the language of the inquiry.
    OriginalName: ({ work }) => work.title.en,
    EpisodeName: ({ work }, { language }) => (isEpisode(work) ? work.title[language] : undefined),
    DurationInSeconds: ({ work }) => work.durationS,
    IsPreview: ({ work }) => work.type === Vrx8AssetType.Trailer,
    // The opposite of `IsPreview`, so exactly one of the two is true.
    IsFeature: ({ work }) => work.type !== Vrx8AssetType.Trailer,
    IsViewableOnCpe: () => true,
    Ordinal: ({ work }) => numberOf(work),
    OriginalEpisodeNumber: ({ work }) => numberOf(work),
    OriginalSeasonNumber: ({ work }) => (isEpisode(work) ? work.season.number : undefined),
    RelationOrdinal: (_title, _inquiry, { ordinal }) => ordinal,
    ContentCount: (title) => contentsOf(title).length,
    // Counts all airings, whereas the relation `Events` keeps only those within the span asked
    // for, and so may list fewer.
    EventCount: (title, inquiry) => airingsOf(title, inquiry).length,
    SeriesCount: ({ work }) => Number(isEpisode(work)),
    OnWishList: isOnWishList,
    // Takes the first right whose product holds the work, and stays undefined if the household has
    // none.
    EntitlementStart({ work }, { household, shop, nowMs }) {
      const right = shop.getRights(household, nowMs).find(({ product }) => product.assetIds.includes(work.uid));
      return right && new Date(right.fromMs);
    },
  },
  relations: {
    Contents: { type: 'Content', find: contentsOf },
    Events: {
      type: 'Event',
      // Keeps what overlaps the span, even in part. For 20:00 to 22:00, an airing from 19:30 to
      // 20:30 is kept, but one that ends at 20:00 sharp is not.
      find: (title, inquiry, { fromMs, toMs }) =>
        airingsOf(title, inquiry).filter(({ startMs, endMs }) => startMs < toMs && endMs > fromMs),
    },
    Previews: {
      type: 'Title',
      find: ({ work }) => (work.type === Vrx8AssetType.Movie && work.trailer ? [titleOf(work.trailer)] : []),
    },
    SeriesCollection: {
      type: 'Series',
      // Asks `holderOf`, so that an episode points to the series or season that lists it.
      find: ({ work }) => (isEpisode(work) ? [holderOf(work.season)] : []),
      linkOf: ({ work }) => ({ ordinal: numberOf(work) }),
    },
    /** What airs next is as good as any. */
    BestEvents: { type: 'Event', find: airingsOf },
    Recommendations: { type: 'Title', find: recommend },
    RecommendedTitlesByMlt: { type: 'Title', find: recommend },
    RecommendedTitlesByGenre: { type: 'Title', find: recommend },
  },
};

/**
 * Trailers have no airings here, even where the title counts as aired.
 */
export function airingsOf(title: Title, { airings, nowMs }: Inquiry) {
  const { work } = title;
  return isAired(title) && work.type !== Vrx8AssetType.Trailer ? airings.ofProgramme(work, nowMs) : [];
}

/** Like the title in question on demand, or on television. */
function recommend(title: Title, inquiry: Inquiry): Title[] {
  const { catalogue, nowMs } = inquiry;
  const [event] = airingsOf(title, inquiry);
  // The search starts from the first airing, or from the work if there is none. Several results
  // may lead to one title, which is then listed once.
  return unique(findMoreLikeThis(catalogue, event ?? title.work, nowMs).flatMap(titlesOf), titleIdOf);
}

/** The other back office lists an airing, and not what airs. */
export function listedAs(title: Title, inquiry: Inquiry): readonly { readonly uid: string }[] {
  // An on-demand title brings the work's uid, an aired one the uid of each airing.
  return [...(isOnDemand(title) ? [title.work] : []), ...airingsOf(title, inquiry)];
}

function isOnWishList(title: Title, inquiry: Inquiry): boolean {
  const { watchList } = inquiry.profile ?? {};
  // Without a profile or with an empty list the answer is known before any airing is looked up.
  if (!watchList?.size) return false;
  // One match is enough: a single airing on the list puts the whole title on it.
  return listedAs(title, inquiry).some(({ uid }) => watchList.has(uid));
}

function numberOf(work: Work): number | undefined {
  return isEpisode(work) ? work.number : undefined;
}
