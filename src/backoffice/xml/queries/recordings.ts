/*
 * Asks for a profile's recordings: lists, a single one, the children of a series, those of an
 * event, their states and those that were begun. The filters are put together in layers: the state
 * and start time tell planned from recorded, isChosen combines that with the type and the
 * channels, and the parts for nested recordings apply isChosen again on each level. Lists leave
 * through askForRecordings, questions about one known recording through askForOne. Both planned
 * and recorded depend on the same operator setting, so their conditions have to be changed
 * together.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { isTruthy } from '../../../core/lists';
import type { Sorting } from '../../../model/catalog/sorting';
import { isEvent, isSeries } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType, SortRecordingsBy } from '../../../model/recordings/recordingTypes';
import type { RecordingsQuery } from '../../core/adapter/RecordingOperations';
import { Props, Relations, Resources, SortByOptions } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question, QuorinRequest } from '../QuorinRequest';
import type { QueryRecord } from '../transport/documents';
import { createPagingParameter, createResourceQuery, createRootRelationQuery } from '../transport/documents';
import { ofProfile } from './askers';
import { all, any, hasContents, hasTitles, isOnChannels, quote } from './filters';
import { descending, isNotExcluded, isRatedSuitable, recordedChannels, recordingPart, seriesPart } from './parts';

/**
 * Used when an offset is given without a limit.
 */
const PAGE_SIZE = 20;

/**
 * Told by what it is not, so that any type other than Series counts as a programme. The search for
 * recordings uses it too.
 */
export const isOfProgramme = 'Type!=Series';
const isOfSeries = 'Type==Series';
const isActive = 'FactoryState==Active';
/**
 * The actual start decides once there is one; until then the scheduled StartTime stands in for it.
 * isNotStarted is the exact counterpart, so a recording whose start equals now() counts as started
 * and not as both.
 */
const isStarted = '(((isnull(ActualStartTime))&&StartTime<=now())||ActualStartTime<=now())';
const isNotStarted = '(((isnull(ActualStartTime))&&StartTime>now())||ActualStartTime>now())';
const isPlannedOrRunning = '(State==Scheduled||State==Recording||State==PartiallyRecording)';
const isOverOrFailed = 'State==Failed||State==Complete||State==Partial';

/** An operator decides on which side stands what is being recorded. */
function isPlanned({ settings }: QueryFacts): string {
  // With the setting on, a programme in State==Recording that began ten minutes ago fails
  // isNotStarted and is not planned, but meets isStarted in isRecorded. With the setting off it
  // counts as planned, and isRecorded leaves it out. Changing one function alone would list such a
  // programme twice or not at all.
  return settings.ongoingRecordingsAreRecorded ? `(${isPlannedOrRunning}&&${isNotStarted})` : isPlannedOrRunning;
}

function isRecorded({ settings }: QueryFacts): string {
  return any(isOverOrFailed, settings.ongoingRecordingsAreRecorded && `(${isPlannedOrRunning}&&${isStarted})`);
}

type Choice = Pick<RecordingsQuery, 'type' | 'status' | 'fetchEmptySeries'>;

/** What is planned is never asked for together with what there is. */
function isOfStatus(facts: QueryFacts, status: Choice['status']): string {
  // Without a status there is no condition at all. Otherwise Scheduled decides alone: if it is
  // anywhere in the list, planned ones are asked for, and the other entries have no effect. An
  // empty list is not the same as none, since it asks for recorded ones.
  if (!status) return '';
  return status.includes(RecordingStatus.Scheduled) ? isPlanned(facts) : isRecorded(facts);
}

/** Of the viewer's channels, or of any for whoever has none. */
function isOnLineUp({ lineUp }: QueryFacts): string {
  return lineUp.length > 0 ? all('Channels>0', isOnChannels(lineUp.map(({ id }) => id))) : '';
}

/** Programmes, and series that hold some. */
function isChosen(facts: QueryFacts, { type, status, fetchEmptySeries }: Choice): string {
  // Applies to series alone. With a status, a series must have child recordings, or may be empty
  // but active if fetchEmptySeries is set. Without a status no such condition is made, so empty
  // series pass too.
  const isFilled = status && any('ChildRecordings>0', fetchEmptySeries && isActive);
  // An undefined type keeps both halves, Single leaves the programmes and Series the series. Each
  // half is bracketed because it joins several conditions and then stands as one alternative.
  // Status and line-up narrow the programmes directly, but the series only through isFilled.
  return any(
    type !== RecordingType.Series && `(${all(isOfProgramme, isOfStatus(facts, status), isOnLineUp(facts))})`,
    type !== RecordingType.Single && `(${all(isOfSeries, isFilled)})`,
  );
}

/** A series holds seasons or programmes, and a season holds programmes. */
function childrenPart(facts: QueryFacts, choice: Choice): QueryRecord {
  // The first level may hold seasons as well as programmes, so it keeps the type of the choice;
  // the second is always asked for programmes. Empty series are switched off on both levels,
  // whatever the caller chose, and getChildRecordings puts its own filter back for the first.
  const { Recording } = facts.propertyLists;
  const ofProgrammes = { ...choice, type: RecordingType.Single, fetchEmptySeries: false };
  return {
    ...recordingPart(facts, Recording.list),
    filter: isChosen(facts, { ...choice, fetchEmptySeries: false }),
    ChildRecordings: { ...recordingPart(facts, Recording.basic), filter: isChosen(facts, ofProgrammes) },
  };
}

/** What a list tells of a series: how much stands right in it, and which of its seasons hold any programme. */
function countedPart(facts: QueryFacts, status: Choice['status']): QueryRecord {
  // The first level has no limit because its entries are counted. Below it a single programme is
  // enough to show that a season isn't empty, hence the limit of 1. Neither level takes over the
  // type that the list was asked for, just its status.
  const { Recording, Title } = facts.propertyLists;
  return {
    props: Recording.basic,
    Titles: { props: Title.rootRecording },
    Channels: recordedChannels,
    filter: isChosen(facts, { status }),
    ChildRecordings: {
      props: Recording.basic,
      Channels: recordedChannels,
      limit: 1,
      filter: isChosen(facts, { status, type: RecordingType.Single }),
    },
  };
}

/**
 * Ties a finished query to the Recordings relation of the profile. The search for recordings also
 * ends here when the back office has no list of recorded titles.
 */
export function askForRecordings(facts: QueryFacts, query: QueryRecord): QuorinRequest {
  return createRootRelationQuery(facts, { ...ofProfile(facts.profileId), relationName: Relations.Recordings, query });
}

function askForOne(facts: QueryFacts, id: string, query: QueryRecord): QuorinRequest {
  const recording = { resourceType: Resources.Recording, resourceId: id, query };
  return createResourceQuery(facts, { ...ofProfile(facts.profileId), ...recording });
}

/** Of the household, but for those that stand within a series. */
export const getRecordings =
  ({ sortBy, offset, limit, ...choice }: RecordingsQuery): Question =>
  (facts) => {
    // Either paging or limit is sent, never both. An offset of 0 without a limit gives a first
    // page of 20; an offset of 40 with a limit of 10 gives a page of 10 from there; no offset with
    // a limit of 5 gives a plain limit of 5. The test is for undefined, as an offset of 0 is a
    // real page.
    const query = {
      ...recordingPart(facts, facts.propertyLists.Recording.list),
      filter: all('ParentRecordingCount==0', isChosen(facts, choice)),
      sort: sortBy && sortingOf(sortBy, choice.status),
      paging: offset === undefined ? undefined : createPagingParameter({ offset, pageSize: limit ?? PAGE_SIZE }),
      limit: offset === undefined ? limit : undefined,
      ChildRecordings: countedPart(facts, choice.status),
    };
    return askForRecordings(facts, query);
  };

export const getRecording =
  (id: string): Question =>
  (facts) => {
    const { Recording } = facts.propertyLists;
    // The empty choice sets no type and no status, so children come back whether they are planned,
    // running, failed or complete.
    const query = {
      ...recordingPart(facts, `${Recording.list},${Recording.details}`),
      ChildRecordings: childrenPart(facts, {}),
    };
    return askForOne(facts, id, query);
  };

export const getChildRecordings =
  ({ id }: RecordingObject, { sortBy, limit, ...choice }: RecordingsQuery): Question =>
  (facts) => {
    // The filter has to follow the spread: childrenPart has set one that ignores fetchEmptySeries,
    // and this one honours it. The nested ChildRecordings keep the filter they got from
    // childrenPart.
    const children = {
      ...childrenPart(facts, choice),
      filter: isChosen(facts, choice),
      sort: sortBy && sortingOf(sortBy, choice.status),
      limit,
    };
    // The recording itself is asked for without any properties, as the caller already has it.
    return askForOne(facts, id, { ChildRecordings: children });
  };

/** Of an event, its own and that of its series. */
export const getRecordingsOf =
  (media: MediaObject, type?: RecordingType): Question =>
  (facts) => {
    // A series is its own subject; for other media the series is found through the episode, and
    // there may be none.
    const seriesId = isSeries(media) ? media.id : findEpisode(media)?.seriesId;
    const isAbout = [
      type !== RecordingType.Series && isEvent(media) && `(${all(isOfEvents([media.id]), isOfProgramme)})`,
      type !== RecordingType.Single && seriesId && `(SeriesId==${quote(seriesId)}&&${isOfSeries})`,
    ].filter(isTruthy);
    // Reached, for example, by media that is no event and is asked for as Single: the first
    // condition needs an event and the second is dropped by the type. Sending an empty filter
    // instead would ask for recordings of anything.
    if (isAbout.length === 0) throw new MWError(MWErrorType.InvalidParameter, `No recording is of ${media}`);
    const { Recording, Title } = facts.propertyLists;
    const query = {
      ...recordingPart(facts, Recording.details),
      filter: isAbout.join('||'),
      Titles: { props: Title.extendedRecording, SeriesCollection: seriesPart(facts) },
      ParentRecordings: { props: Recording.parent },
    };
    return askForRecordings(facts, query);
  };

function isOfEvents(ids: readonly string[]): string {
  return any(...ids.map((id) => `EventId==${quote(id)}`));
}

/** Of all, with the series that go on being recorded, or of the given events. */
export const getRecordingStates =
  (eventIds?: readonly string[]): Question =>
  (facts) => {
    // Planned and recorded are joined here, so the answer covers running recordings whichever way
    // the operator's setting puts them. Active series are added only when no events are given,
    // because a filter by EventId is about programmes.
    const isKept = any(isPlanned(facts), isRecorded(facts), !eventIds && `(${isOfSeries}&&${isActive})`);
    const query = {
      props: facts.propertyLists.Recording.cache,
      filter: all(isKept, eventIds && isOfEvents(eventIds)),
    };
    return askForRecordings(facts, query);
  };

/** Programmes that have been begun, the latest first. Those of a series also if they were watched to their end. */
export const getViewedRecordings =
  (kind: 'programmes' | 'episodes', limit: number): Question =>
  (facts) => {
    const isEpisode = kind === 'episodes';
    const { Recording, Title } = facts.propertyLists;
    // Single programmes have to be on the viewer's channels and not watched to their end; episodes
    // are spared both conditions. Common to both kinds are a bookmark above 0, which shows that
    // viewing has begun, and a state that counts as recorded. The rating condition applies to the
    // titles, and an empty one becomes undefined there.
    const query = {
      ...recordingPart(facts, isEpisode ? Recording.details : Recording.basic),
      filter: all(
        isOfProgramme,
        isEpisode ? 'ParentRecordingCount>0' : 'ParentRecordingCount==0&&IsPersonallyViewedCompletely==false',
        'PersonalBookmark>0',
        isRecorded(facts),
        !isEpisode && isOnLineUp(facts),
        isNotExcluded(facts, Resources.Recording),
        hasContents,
        hasTitles,
      ),
      sort: descending(Props.LastViewDate),
      limit,
      Titles: {
        props: Title.viewedRecording,
        filter: isRatedSuitable(facts) || undefined,
        SeriesCollection: seriesPart(facts),
      },
    };
    return askForRecordings(facts, query);
  };

/**
 * Start is missing on purpose of sortingOf, which handles it before looking here, since its
 * property depends on the status. Any other type without an entry ends in InvalidParameter.
 */
const SORTED_BY: Readonly<Partial<Record<SortRecordingsBy, SortByOptions>>> = {
  [SortRecordingsBy.Create]: SortByOptions.CreateTime,
  [SortRecordingsBy.Name]: SortByOptions.Name,
  [SortRecordingsBy.LastViewDate]: SortByOptions.LastViewDate,
};

/** A series has no start of its own, but those of its episodes. */
function sortingOf({ type, ascending }: Sorting<SortRecordingsBy>, status: Choice['status'] = []): string {
  // Plans sort by two properties, so that programmes go by StartTime and series by their next
  // scheduled start. Each name gets its own direction: a descending sort by Start for Scheduled
  // wraps both names in descending and joins them with a comma. Without a status the list counts
  // as recorded and goes by PreviouslyScheduledStartTime.
  const isOfPlans = status.includes(RecordingStatus.Scheduled);
  const starts = isOfPlans
    ? [SortByOptions.StartTime, SortByOptions.NextScheduledStartTime]
    : [SortByOptions.PreviouslyScheduledStartTime];
  const names = type === SortRecordingsBy.Start ? starts : [SORTED_BY[type]].filter(isTruthy);
  if (names.length === 0) throw new MWError(MWErrorType.InvalidParameter, `Recordings can't be sorted by ${type}`);
  return names.map((name) => (ascending ? name : descending(name))).join(',');
}
