/*
 * Turns what a viewer typed into a search expression and asks for the channels, guide titles,
 * titles on demand or recordings that fit it. The phrase is cut into words, the property names are
 * reduced to those the back office knows, and the two are combined so that one property has to
 * hold all the words. The title searches share termsOf, while channels bring their own property
 * list. Recordings take one of two routes, depending on whether the back office can list recorded
 * titles.
 */
import type { SearchQuery } from '../../../model/catalog/search';
import { AvailabilityInTime, SearchFilterKey } from '../../../model/catalog/search';
import type { LimitedQuery } from '../../core/searchWhenLoaded';
import { Props, Propset, Relations, Resources, SortByOptions } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import { createRootRelationQuery } from '../transport/documents';
import { ofCustomer, ofProfile } from './askers';
import {
  all,
  any,
  hasCatchUp,
  hasContents,
  hasEvents,
  hasRecordings,
  hasTitles,
  isNotOver,
  isOnChannels,
  isOnDemand,
  isOver,
} from './filters';
import {
  catchUpPart,
  channelsPart,
  contentsPart,
  isRatedSuitable,
  recordingPart,
  seriesPart,
  sortingOf,
} from './parts';
import { askForRecordings, isOfProgramme } from './recordings';

/**
 * All is empty so that termsOf drops it like a field that wasn't chosen, and then falls back to
 * the properties of all the other keys.
 */
const PROPERTIES: Readonly<Record<SearchFilterKey, string>> = {
  [SearchFilterKey.All]: '',
  [SearchFilterKey.Title]: 'Name,OriginalName,EpisodeName',
  [SearchFilterKey.CastAndCrew]: 'Directors,Actors,Characters,ActorsCharacters',
  [SearchFilterKey.Description]: 'ShortSynopsis,MediumSynopsis,LongSynopsis',
};

/**
 * Every word has to occur in one and the same property. Whatever else stands between them is left out: it could mean
 * something in the language of filters.
 */
function searchTerms(phrase: string, properties: string): string {
  // Takes runs of letters, combining marks, digits, apostrophes and hyphens, then drops the runs
  // without a letter or digit. "Tom & Jerry - 2" gives Tom, Jerry and 2: the ampersand is never
  // matched, and the lone hyphen is matched but filtered out. For Name and OriginalName this makes
  // two bracketed alternatives, each with all three words.
  const words = (phrase.match(/[\p{L}\p{M}\p{N}'’-]+/gu) ?? []).filter(hasWords);
  return any(...properties.split(',').map((name) => `(${all(...words.map((word) => `${name}^${word}`))})`));
}

/**
 * Works for any script, thanks to the Unicode classes. A phrase such as "-'" has characters that
 * searchTerms would pick up, but no word.
 */
export function hasWords(phrase: string): boolean {
  return /[\p{L}\p{N}]/u.test(phrase);
}

function termsOf({ capabilities }: QueryFacts, { phrase, fields = [] }: SearchQuery): string {
  const chosen = fields.map((field) => PROPERTIES[field]).filter(Boolean);
  const names = (chosen.length > 0 ? chosen : Object.values(PROPERTIES).filter(Boolean)).join(',');
  // Names are reduced before the terms are built, so a property that the back office doesn't know
  // gets no alternative of its own.
  return searchTerms(phrase, capabilities.removeUnknownProperties(Resources.Title, names));
}

export const searchChannels =
  ({ phrase }: SearchQuery): Question =>
  (facts) => {
    // The fields chosen in the query play no part here; channels are searched by the names in
    // their own list.
    const names = facts.capabilities.removeUnknownProperties(Resources.Channel, facts.propertyLists.Channel.search);
    const query = { ...channelsPart(facts), search: searchTerms(phrase, names) };
    return createRootRelationQuery(facts, { ...ofCustomer(facts), relationName: Relations.Channels, query });
  };

/**
 * What is over counts only with catch-up, both for Past and for All. An airing that began an hour
 * ago and still runs is Current; one that ended an hour ago without catch-up fits none of the
 * four.
 */
const WHEN: Readonly<Record<AvailabilityInTime, string>> = {
  [AvailabilityInTime.Past]: all(isOver, hasCatchUp),
  [AvailabilityInTime.Current]: `AvailabilityStart<now()&&${isNotOver}`,
  [AvailabilityInTime.Future]: 'AvailabilityStart>now()',
  [AvailabilityInTime.All]: any(isNotOver, hasCatchUp),
};

/** Titles, each with its first airing that fits. */
export const searchGuide =
  (query: LimitedQuery, when: AvailabilityInTime): Question =>
  (facts) => {
    const { Event, Title } = facts.propertyLists;
    // The sort and the limit of the events belong together: ordering by AvailabilityStart before
    // cutting to 1 leaves the earliest airing that meets the channel and time conditions.
    const titles = {
      props: Title.basic,
      search: termsOf(facts, query),
      filter: all(hasEvents, isRatedSuitable(facts)),
      limit: query.limit,
      Events: {
        props: `${Event.search},${Event.tstv}`,
        filter: all(isOnChannels(facts.lineUp.map(({ id }) => id)), WHEN[when]),
        limit: 1,
        sort: Props.AvailabilityStart,
        TstvContents: catchUpPart(facts),
      },
      SeriesCollection: seriesPart(facts),
    };
    return createRootRelationQuery(facts, { relationName: Relations.Titles, query: titles });
  };

export const searchOnDemand =
  (query: LimitedQuery): Question =>
  (facts) => {
    const { Title } = facts.propertyLists;
    // No profile is named in this request, which is why the contents are asked for with isPersonal
    // false.
    const titles = {
      props: Title.basic,
      search: termsOf(facts, query),
      filter: all(isOnDemand, isRatedSuitable(facts)),
      sort: sortingOf(query.vodSorting),
      limit: query.limit,
      Contents: contentsPart(facts, { isPersonal: false }),
      SeriesCollection: seriesPart(facts),
    };
    return createRootRelationQuery(facts, { relationName: Relations.Titles, query: titles });
  };

/** By the titles of which there are any, where the back office lists those. */
export const searchRecordings =
  (query: LimitedQuery): Question =>
  (facts) => {
    const search = termsOf(facts, query);
    const recordings = recordingPart(facts, facts.propertyLists.Recording.basic);
    const titles = { props: facts.propertyLists.Title.basic, SeriesCollection: seriesPart(facts) };
    // Without the relation the question is turned round: recordings are the main list, and the
    // search terms move into the filter of their nested titles. The limit then counts recordings,
    // whereas on the other route it counts titles.
    if (!facts.capabilities.hasRelation('Root', Relations.RecordedTitles)) {
      const Titles = { ...titles, filter: all(search, isRatedSuitable(facts)) };
      return askForRecordings(facts, {
        ...recordings,
        filter: all(isOfProgramme, hasTitles),
        limit: query.limit,
        Titles,
      });
    }
    // Titles is set to undefined after the spread, so that the recordings don't bring titles of
    // their own; these are asked for once, next to the recordings.
    const recordedTitles = {
      propset: Propset.None,
      search,
      filter: all(hasRecordings, isRatedSuitable(facts)),
      limit: query.limit,
      Recordings: { ...recordings, Titles: undefined, filter: hasContents, sort: SortByOptions.StartTime },
      Titles: titles,
    };
    return createRootRelationQuery(facts, {
      ...ofProfile(facts.profileId),
      relationName: Relations.RecordedTitles,
      query: recordedTitles,
    });
  };
