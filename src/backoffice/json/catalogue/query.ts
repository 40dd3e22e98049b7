/*
 * Translates the app's query options into what the back office takes: the list of fields, the sort
 * parameter, page numbers and a header that holds back adult content. The catalogue requests for
 * lists, series and recommendations draw on these helpers. They work on their arguments alone,
 * except getAdultHeaders, which reads the viewer, the settings and the parental policy afresh at
 * each call, so its result should not be kept across a change of profile.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import type { Sorting, SortType } from '../../../model/catalog/sorting';
import { SortEpgBy, SortLiveEventsBy, SortReelBy, SortVodBy } from '../../../model/catalog/sorting';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import { PCType } from '../../../model/parental/ratings';
import { adapterContext } from '../../core/AdapterContext';
import { RequestHeadersKeys } from '../../core/http/httpVocabulary';
import type { HeaderMap } from '../../core/http/JsonRequest';
import { Vrx8SortOrder } from '../protocol/vocabulary';
import type { FixedPaging } from '../requests/catalogue';

/**
 * Asked for in each search, whatever the flags. The two pieces are joined as they are, so the
 * first must end in a comma.
 */
const TILE_FIELDS =
  'assetType,duration,externalResources,number,parentalRatings,relations,releaseYear,taxonomyTerms,title,uid,' +
  'startTime,endTime,isTimeshiftEnabled,TSTVAvailabilityEnd,countryOfEvent,languageOfEvent,competitionName,gameTime';

/**
 * The Record type makes the compiler ask for an entry for each sort type. Undefined means that no
 * sort parameter is sent at all.
 */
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

/**
 * The flags are bits and may be combined: with both set, "description,isRadio" follows the tile
 * fields. With none the list is the tile fields alone.
 */
export function getCatalogueSearchFieldsParam(flags = ContentQueryFlags.None): string {
  const fields = [TILE_FIELDS];
  if (flags & ContentQueryFlags.ShortSynopsis) fields.push('description');
  if (flags & ContentQueryFlags.IsRadio) fields.push('isRadio');
  return fields.join(',');
}

function sortingOrder({ ascending }: Sorting): Vrx8SortOrder {
  return ascending ? Vrx8SortOrder.Ascending : Vrx8SortOrder.Descending;
}

/** Such as "title-asc". */
export function sortQueryParams(sorting: Sorting | undefined): { sort?: string } {
  // An empty object, rather than a sort of undefined, lets the caller spread the result without
  // adding a key.
  const field = sorting && SORT_FIELDS[sorting.type];
  return field ? { sort: `${field}-${sortingOrder(sorting)}` } : {};
}

/** The back office counts pages from 1. */
export function offsetToFixedPaging({ pageSize, offset }: { pageSize: number; offset: number }): FixedPaging {
  // An offset of 40 with 20 to a page gives page 3. An offset inside a page is rounded down to its
  // start: 5 with 4 to a page gives page 2, which begins at item 4. A size of 0 gives page 1
  // instead of a division by zero.
  return { page: pageSize > 0 ? Math.floor(offset / pageSize) + 1 : 1, limit: pageSize };
}

/** A page of no items is never short, so its list would never end. */
export function checkPageSize(pageSize: number): void {
  // Written as a negation so that NaN is refused too, which "pageSize < 1" would let through.
  if (!(pageSize >= 1)) throw new MWError(MWErrorType.InvalidParameter, `${pageSize} is no page size`);
}

/** Keeps adult content out of the answers for a child's profile. The back office takes one rating system only. */
export function getAdultHeaders(): HeaderMap {
  if (adapterContext.viewer.showsAdultContent) return {};
  const { type, supportedRatingConfigurations: inForce } = PCPolicy.getInstance();
  // What is for adults is so in every country.
  const others = type === PCType.RatingsBased ? adapterContext.settings.supportedPCRatings : [];
  // The systems in force come first, and the first one that yields a rating decides, as only one
  // can be sent.
  for (const { authority, ratings, adultOnlyRatings } of [...inForce, ...others]) {
    // Takes the last rating that is not for adults only, which relies on the ratings being listed
    // from the lowest up: of 0, 12, 16 and 18, with 18 for adults, it is 16. A system with no
    // adult rating, or with nothing else, is passed over.
    const highest = adultOnlyRatings.length > 0 && ratings.filter((rating) => !adultOnlyRatings.includes(rating)).pop();
    if (highest) return { [RequestHeadersKeys.XParentalRating]: `${authority},${highest}` };
  }
  return {};
}
