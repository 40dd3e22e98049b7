import type { SearchQuery } from '../../../model/catalog/search';
import { AvailabilityInTime, SearchFilterKey } from '../../../model/catalog/search';
import { Props, Relations, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import { createRootRelationQuery } from '../transport/documents';
import { ofCustomer } from './askers';
import {
  all,
  any,
  hasCatchUp,
  hasEvents,
  hasProducts,
  hasTitles,
  isEntitled,
  isNotOver,
  isOnChannels,
  isOnDemand,
  isOver,
  isViewable,
} from './filters';
import { catchUpPart, contentsPart, isRatedSuitable, isSuitable, seriesPart, sortingOf } from './parts';
import { askForRecordings, isOfProgramme, recordingPart } from './recordings';

const PROPERTIES: Readonly<Record<SearchFilterKey, string>> = {
  [SearchFilterKey.All]: '',
  [SearchFilterKey.Title]: 'Name,OriginalName,EpisodeName',
  [SearchFilterKey.CastAndCrew]: 'Directors,Actors',
  [SearchFilterKey.Description]: 'ShortSynopsis,LongSynopsis',
};

/**
 * Every word has to occur in one and the same property. Whatever else stands between them is left out: it could mean
 * something in the language of filters.
 */
function searchTerms(phrase: string, properties: string): string {
  const words = (phrase.match(/[\p{L}\p{M}\p{N}'’-]+/gu) ?? []).filter(hasWords);
  return any(...properties.split(',').map((name) => `(${all(...words.map((word) => `${name}^${word}`))})`));
}

export function hasWords(phrase: string): boolean {
  return /[\p{L}\p{N}]/u.test(phrase);
}

function termsOf({ capabilities }: QueryFacts, { phrase, fields = [] }: SearchQuery): string {
  const chosen = fields.map((field) => PROPERTIES[field]).filter(Boolean);
  const names = (chosen.length > 0 ? chosen : Object.values(PROPERTIES).filter(Boolean)).join(',');
  return searchTerms(phrase, capabilities.removeUnknownProperties(Resources.Title, names));
}

export const searchChannels =
  ({ phrase }: SearchQuery): Question =>
  (facts) => {
    const { Channel, Product } = facts.propertyLists;
    const names = facts.capabilities.removeUnknownProperties(Resources.Channel, Channel.search);
    const query = {
      props: Channel.channel,
      sort: Props.LogicalChannelNumber,
      search: searchTerms(phrase, names),
      filter: all('LogicalChannelNumber>=0', hasProducts, isViewable, isSuitable(facts)),
      Products: { props: Product.minimal, filter: isEntitled },
    };
    return createRootRelationQuery(facts, { ...ofCustomer(facts), relationName: Relations.Channels, query });
  };

const WHEN: Readonly<Record<AvailabilityInTime, string>> = {
  [AvailabilityInTime.Past]: all(isOver, hasCatchUp),
  [AvailabilityInTime.Current]: `AvailabilityStart<now()&&${isNotOver}`,
  [AvailabilityInTime.Future]: 'AvailabilityStart>now()',
  [AvailabilityInTime.All]: any(isNotOver, hasCatchUp),
};

/** Titles, each with its first airing that fits. */
export const searchGuide =
  (query: SearchQuery, when: AvailabilityInTime, limit: number): Question =>
  (facts) => {
    const { Event, Title } = facts.propertyLists;
    const titles = {
      props: Title.basic,
      search: termsOf(facts, query),
      filter: all(hasEvents, isRatedSuitable(facts)),
      limit,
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
  (query: SearchQuery, limit: number): Question =>
  (facts) => {
    const { Content, Title } = facts.propertyLists;
    const titles = {
      props: Title.basic,
      search: termsOf(facts, query),
      filter: all(isOnDemand, isRatedSuitable(facts)),
      sort: sortingOf(query.vodSorting),
      limit,
      Contents: contentsPart(facts, Content.content),
      SeriesCollection: seriesPart(facts),
    };
    return createRootRelationQuery(facts, { relationName: Relations.Titles, query: titles });
  };

export const searchRecordings =
  (query: SearchQuery, limit: number): Question =>
  (facts) =>
    askForRecordings(facts, {
      ...recordingPart(facts, facts.propertyLists.Recording.basic),
      filter: all(isOfProgramme, hasTitles),
      limit,
      Titles: {
        props: facts.propertyLists.Title.basic,
        filter: all(termsOf(facts, query), isRatedSuitable(facts)),
        SeriesCollection: seriesPart(facts),
      },
    });
