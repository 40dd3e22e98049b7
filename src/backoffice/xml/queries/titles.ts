/*
 * Asks for titles by id, for a series with its seasons, and for the episodes of a season, all on
 * behalf of the profile. One shared part describes a title in full; single and multiple titles use
 * it as it is, while episodes start from it and replace what differs in a list. Airings are added
 * to episodes on request and depend on the viewer's line-up.
 */
import { Props, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import type { QueryRecord } from '../transport/documents';
import { createResourceQuery, createResourcesQuery } from '../transport/documents';
import { ofProfile } from './askers';
import { all, any, endsAfter, hasCatchUp, hasContents, isOnChannels } from './filters';
import {
  chosenContentsPart,
  contentsPart,
  descending,
  isRatedSuitable,
  previewsPart,
  seriesPart,
  titlesFilter,
  withCatchUp,
} from './parts';

/** With all that its page tells, and what can be done with it. */
function titlePart(facts: QueryFacts): QueryRecord {
  return {
    props: facts.propertyLists.Title.viewedTitle,
    Contents: chosenContentsPart(facts),
    SeriesCollection: seriesPart(facts),
    Previews: previewsPart(facts),
  };
}

export const getTitle =
  (id: string, aliasType?: string): Question =>
  (facts) => {
    // The aliasType travels beside the id and stays undefined unless the caller names one.
    const title = { resourceType: Resources.Title, resourceId: id, resourceAttributes: { aliasType } };
    return createResourceQuery(facts, { ...ofProfile(facts.profileId), ...title, query: titlePart(facts) });
  };

export const getTitles =
  (ids: readonly string[]): Question =>
  (facts) => {
    const titles = { resourceType: Resources.Title, resourceIds: ids.map((id) => ({ id })) };
    return createResourcesQuery(facts, { ...ofProfile(facts.profileId), ...titles, query: titlePart(facts) });
  };

/** Also of a season. */
export const getSeries =
  (id: string): Question =>
  (facts) => {
    const { Series } = facts.propertyLists;
    // Seasons come in the order of their Ordinal, and each brings its parent. The parent is also
    // asked for on the outer level, which is what tells the series when the id is that of a
    // season.
    const seasons = {
      props: Series.seriesCollection,
      sort: Props.Ordinal,
      ParentSeriesCollection: { props: Series.minimal },
    };
    const query = {
      props: Series.personal,
      ChildSeriesCollection: seasons,
      ParentSeriesCollection: { props: Series.minimal },
    };
    const series = { resourceType: Resources.Series, resourceId: id, query };
    return createResourceQuery(facts, { ...ofProfile(facts.profileId), ...series });
  };

/**
 * The paging is a finished string that goes into the query unchanged.
 */
export interface EpisodesPart {
  readonly paging: string;
  readonly isDescending?: boolean;
  /** Also where and when each is on. */
  readonly withAirings?: boolean;
}

export const getEpisodes =
  (seasonId: string, { paging, isDescending, withAirings }: EpisodesPart): Question =>
  (facts) => {
    const { Series } = facts.propertyLists;
    // The spread has to come first, as the entries after it replace parts of titlePart: Contents
    // takes the place of the chosen contents, and SeriesCollection is switched off because the
    // season and its parent are already on the outer level. The previews stay.
    const Titles = {
      ...titlePart(facts),
      // What was only ever on television has nothing to play without its airings.
      filter: withAirings ? titlesFilter(facts) : all(hasContents, isRatedSuitable(facts)),
      sort: isDescending ? descending(Props.Ordinal) : Props.Ordinal,
      paging,
      Contents: contentsPart(facts),
      SeriesCollection: undefined,
      Events: withAirings ? airingsOfEpisodes(facts) : undefined,
    };
    const query = { props: Series.personalAndTitles, Titles, ParentSeriesCollection: { props: Series.minimal } };
    const season = { resourceType: Resources.Series, resourceId: seasonId, query };
    return createResourceQuery(facts, { ...ofProfile(facts.profileId), ...season });
  };

function airingsOfEpisodes(facts: QueryFacts): QueryRecord | undefined {
  const { lineUp, nowMs, propertyLists } = facts;
  // Without channels there is no airing to show, so no events are asked for even if withAirings is
  // set.
  if (lineUp.length === 0) return undefined;
  // Keeps airings on the viewer's channels that have catch-up or end after nowMs. One that ended
  // an hour ago stays with catch-up and drops out without it; one still running stays either way.
  // The time comes from the facts, not from now() in the filter.
  const filter = `${isOnChannels(lineUp.map(({ id }) => id))}&&${any(hasCatchUp, endsAfter('event', nowMs))}`;
  return withCatchUp(facts, { props: propertyLists.Event.details, sort: Props.AvailabilityStart, filter });
}
