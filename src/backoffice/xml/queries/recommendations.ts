/*
 * Builds two kinds of recommendation questions, each a function that waits for the QueryFacts and
 * then returns the request. One starts from a given title and asks for what is related to it; the
 * other starts from the profile and asks for groups of watched things, with the recommended titles
 * nested in each group. Property lists, settings and rating conditions are read from the facts
 * when the question is asked, so nothing is kept here between requests.
 */
import { Relations, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import type { QueryRecord } from '../transport/documents';
import { createExtendedRelationQuery, createRootRelationQuery } from '../transport/documents';
import { ofProfile } from './askers';
import { all, any, hasCatchUp, hasEvents, isOnDemand, isOver } from './filters';
import { airingsPart, catchUpPart, contentsPart, isRatedSuitable, seriesPart, titlesFilter } from './parts';

export const getMoreLikeThis =
  (titleId: string, limit: number): Question =>
  (facts) => {
    const { Title } = facts.propertyLists;
    // This query names no profile, and so both contents and airings are asked for with isPersonal
    // false.
    const query = {
      props: Title.basic,
      limit,
      filter: titlesFilter(facts),
      Contents: contentsPart(facts, { isPersonal: false }),
      SeriesCollection: seriesPart(facts),
      Events: airingsPart(facts, { isPersonal: false, hoursAhead: 'RecommendationsHoursAhead' }),
    };
    const title = { resourceType: Resources.Title, resourceId: titleId };
    return createExtendedRelationQuery(facts, { ...title, relationName: Relations.Recommendations, query });
  };

/** What is recommended for it, by the kind of what was watched. */
export const WATCHED = {
  movies: {
    relation: Relations.WatchedMoviesRecommendations,
    recommended: Relations.RecommendedTitlesByMlt,
    props: 'Name',
  },
  genres: {
    relation: Relations.WatchedGenresRecommendations,
    recommended: Relations.RecommendedTitlesByGenre,
    props: 'Name, Genres',
  },
} as const;

export const getWatchedRecommendations =
  (kind: keyof typeof WATCHED, groupCount: number | undefined, titleCount: number | undefined): Question =>
  (facts) => {
    const { relation, recommended, props } = WATCHED[kind];
    // A count of 0 becomes undefined through ||, here and for the groups below, so 0 means that no
    // limit is named, not that nothing is wanted.
    const titles: QueryRecord = { ...recommendedTitles(facts), limit: titleCount || undefined };
    // The kind decides under which relation the titles hang: 'movies' puts them under
    // RecommendedTitlesByMlt, 'genres' under RecommendedTitlesByGenre.
    const related: Readonly<Partial<Record<typeof recommended, QueryRecord>>> = { [recommended]: titles };
    const query = { props, limit: groupCount || undefined, ...related };
    return createRootRelationQuery(facts, { ...ofProfile(facts.profileId), relationName: relation, query });
  };

function recommendedTitles(facts: QueryFacts): QueryRecord {
  const { Event, Title } = facts.propertyLists;
  // Bracketed because it becomes one side of an alternative: a title passes if it is on demand, or
  // if it has events and at least one best event.
  const isAired = `(${all(hasEvents, 'BestEvents>0')})`;
  return {
    props: Title.recommendations,
    filter: all(any(`(${isOnDemand})`, isAired), isRatedSuitable(facts)),
    SeriesCollection: seriesPart(facts),
    Contents: contentsPart(facts),
    BestEvents: facts.settings.isAssetBasedTstvEnabled
      ? {
          props: `${Event.best},${Event.personalTstv}`,
          filter: all(hasCatchUp, isOver),
          TstvContents: catchUpPart(facts),
        }
      : { props: Event.best },
  };
}
