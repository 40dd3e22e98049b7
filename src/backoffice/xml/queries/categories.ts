import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import { VodFilter } from '../../../model/catalog/ContentFilter';
import { Relations, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import type { QueryOptions, QueryRecord } from '../transport/documents';
import { createRelationsQuery, createResourcesRelationQuery } from '../transport/documents';
import { ofProfile } from './askers';
import {
  all,
  any,
  endsAfter,
  hasAlias,
  hasCatchUp,
  hasContents,
  hasProducts,
  hasTitles,
  isOnChannels,
} from './filters';
import {
  airingsPart,
  catchUpPart,
  contentsPart,
  getHour,
  isRatedSuitable,
  isSuitable,
  previewsPart,
  recordingPart,
  seriesPart,
  sortingOf,
  titlesFilter,
} from './parts';

type Options = Pick<ContentQueryOptions, 'filter' | 'sorting'>;

/** What a viewer has seen is only known of that viewer. */
const isPersonal = (filters: readonly ContentFilter[], { filter }: Options) =>
  filter === VodFilter.Seen || filter === VodFilter.NotSeen || filters.some((category) => category.isPersonal);

const askerOf = (facts: QueryFacts, isOfViewer: boolean) => (isOfViewer ? ofProfile(facts.profileId) : {});

/** Titles alone, which can be sorted. */
export const getTitlesOfCategories =
  (filters: readonly ContentFilter[], paging: string, options: Options): Question =>
  (facts) => {
    const isOfViewer = isPersonal(filters, options);
    return createResourcesRelationQuery(facts, {
      ...askerOf(facts, isOfViewer),
      resourceType: Resources.Category,
      relationName: Relations.Titles,
      resources: filters.map(({ value, aliasType }) => ({ id: value, aliasType })),
      query: {
        props: facts.propertyLists.Title.basic,
        paging,
        sort: sortingOf(options.sorting),
        filter: titlesFilter(facts, options.filter),
        Contents: contentsPart(facts, { isPersonal: false }),
        SeriesCollection: seriesPart(facts),
        Previews: previewsPart(facts, { isPersonal: isOfViewer }),
        Events: airingsPart(facts, { isPersonal: isOfViewer, TstvContents: heldReplaysPart(facts) }),
      },
    });
  };

/** All that stands in one category, in its order there. */
export const getCategoryContent =
  (category: ContentFilter, paging: string, options: Options): Question =>
  (facts) => {
    const isOfViewer = isPersonal([category], options);
    const kinds = [...kindsOf(facts, options, isOfViewer), ...(category.isPersonal ? recordingsOf(facts) : [])];
    return createRelationsQuery(facts, {
      ...askerOf(facts, isOfViewer),
      resourceType: Resources.Category,
      resourceId: category.value,
      aliasType: category.aliasType,
      relations: kinds.map(({ relation }) => relation),
      options: [{ options: { paging } }, ...kinds],
      subQueries: kinds.flatMap(({ resourceType, related }) =>
        Object.entries(related).flatMap(([relationName, subQuery]) =>
          subQuery ? { resourceType, relationName, subQuery } : [],
        ),
      ),
    });
  };

interface Kind {
  readonly relation: Relations;
  readonly resourceType: Resources;
  readonly options: QueryOptions;
  readonly related: Readonly<Record<string, QueryRecord | undefined>>;
}

function kindsOf(facts: QueryFacts, { filter }: Options, isOfViewer: boolean): readonly Kind[] {
  const { capabilities, propertyLists: lists } = facts;
  const lineUp = facts.lineUp.filter(({ isVirtual }) => !isVirtual);
  const ids = lineUp.map(({ id }) => id);
  const isSeriesSuitable = isSuitable(facts) || undefined;
  const titles = {
    relation: Relations.Titles,
    resourceType: Resources.Title,
    options: { props: lists.Title.basic, filter: titlesFilter(facts, filter) },
    related: {
      Contents: contentsPart(facts, { isPersonal: false }),
      SeriesCollection: seriesPart(facts),
      Previews: previewsPart(facts, { isPersonal: isOfViewer }),
      Events: airingsPart(facts, { isPersonal: isOfViewer, TstvContents: heldReplaysPart(facts) }),
    },
  };
  const series = {
    relation: Relations.SeriesCollection,
    resourceType: Resources.Series,
    options: { props: lists.Series.basic, filter: isSeriesSuitable },
    related: { ParentSeriesCollection: { props: lists.Series.minimal } },
  };
  // Not every installation has these two in its categories, and the viewer must have the channels.
  const channels = {
    relation: Relations.Channels,
    resourceType: Resources.Channel,
    options: { props: lists.Channel.basic, filter: all(isNumbered(lineUp), isSuitable(facts)) },
    related: { Products: { props: lists.Product.minimal } },
  };
  const events = {
    relation: Relations.Events,
    resourceType: Resources.Event,
    options: {
      props: lists.Event.event,
      filter: all(isOnChannels(ids), any(hasCatchUp, endsAfter('event', getHour(facts).startMs))),
    },
    related: { Titles: { props: lists.Title.titleEvent }, TstvContents: heldReplaysPart(facts) },
  };
  const offered = [channels, events].filter(
    ({ relation }) => ids.length > 0 && capabilities.hasRelation(Resources.Category, relation),
  );
  return [titles, series, ...offered];
}

/** Those of the customer's subscriptions, once these are known. A row has no other use for a programme that is over. */
function heldReplaysPart(facts: QueryFacts): QueryRecord {
  const { subscriptionAliases } = facts;
  const replays = catchUpPart(facts);
  if (subscriptionAliases.length === 0) return replays;
  return {
    ...replays,
    filter: all(replays.filter, hasProducts),
    Products: { ...replays.Products, filter: hasAlias(subscriptionAliases) },
  };
}

/** What the household has recorded, and can watch, stands in a category that is made for the viewer. */
function recordingsOf(facts: QueryFacts): readonly Kind[] {
  const { capabilities, propertyLists } = facts;
  if (!capabilities.hasRelation(Resources.Category, Relations.Recordings)) return [];
  const { props, Titles, ...related } = recordingPart(facts, propertyLists.Recording.basic);
  return [
    {
      relation: Relations.Recordings,
      resourceType: Resources.Recording,
      options: { props, filter: all(hasContents, hasTitles) },
      related: { ...related, Titles: { ...Titles, filter: isRatedSuitable(facts) || undefined } },
    },
  ];
}

function isNumbered(lineUp: QueryFacts['lineUp']): string {
  return any(...lineUp.map(({ lcn }) => `LogicalChannelNumber==${lcn}`));
}
