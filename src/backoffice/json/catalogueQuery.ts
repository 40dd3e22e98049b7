import { mw } from '../../core/mw';
import { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import type { Sorting, SortType } from '../../model/catalog/sorting';
import { SortEpgBy, SortLiveEventsBy, SortReelBy, SortVodBy } from '../../model/catalog/sorting';
import { PCPolicy } from '../../model/parental/PCPolicy';
import type { HeaderMap } from '../core/Vrx8Request';
import { RequestHeadersKeys } from '../core/wire/http';
import { Vrx8SortOrder } from '../core/wire/vocabulary';

const TILE_FIELDS =
  'assetType,duration,externalResources,number,parentalRatings,relations,releaseYear,taxonomyTerms,title,uid,' +
  'startTime,endTime,isTimeshiftEnabled,TSTVAvailabilityEnd,countryOfEvent,languageOfEvent,competitionName,gameTime';

const SORT_FIELDS: Readonly<Record<SortType, string | undefined>> = {
  [SortEpgBy.AiringTime]: 'startTime',
  [SortEpgBy.Relevance]: undefined,
  [SortVodBy.Default]: 'releaseYear',
  [SortVodBy.Relevance]: 'releaseYear',
  [SortVodBy.ProductionYear]: 'releaseYear',
  [SortVodBy.Title]: 'title',
  [SortLiveEventsBy.StartTime]: 'startTime',
  [SortLiveEventsBy.Title]: 'title',
  [SortReelBy.Title]: 'title',
};

export function getCatalogueSearchFieldsParam(flags = ContentQueryFlags.None): string {
  const fields = [TILE_FIELDS];
  if (flags & ContentQueryFlags.ShortSynopsis) fields.push('description');
  if (flags & ContentQueryFlags.IsRadio) fields.push('isRadio');
  return fields.join(',');
}

/** Such as "title-asc". */
export function getSortParam(sorting: Sorting | undefined): string | undefined {
  const field = sorting && SORT_FIELDS[sorting.type];
  return field && `${field}-${sorting.ascending ? Vrx8SortOrder.Ascending : Vrx8SortOrder.Descending}`;
}

/** Keeps adult content out of the answers for a child's profile. The back office takes one rating system only. */
export function getAdultHeaders(): HeaderMap {
  const profile = mw.customer.getCurrentProfile();
  if (!profile.isPCEnabled || profile.showAdultContent) return {};
  for (const { authority, ratings, adultOnlyRatings } of PCPolicy.getInstance().supportedRatingConfigurations) {
    const highest = adultOnlyRatings.length > 0 && ratings.filter((rating) => !adultOnlyRatings.includes(rating)).pop();
    if (highest) return { [RequestHeadersKeys.XParentalRating]: `${authority},${highest}` };
  }
  return {};
}
