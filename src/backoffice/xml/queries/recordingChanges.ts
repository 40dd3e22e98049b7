/*
 * Turns the wish to record something, to change a recording or to act on several into action
 * requests for the profile. Scheduling first finds out whether the event or its series is the
 * subject, then checks that the back office supports recording that type, and then gathers the
 * arguments. Changes and bulk actions address existing recordings by their ids instead. In all of
 * them an undefined argument stands for something that the caller did not name, so values that
 * mean "none" have to be spelled out.
 */
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { PVRRecordingScope, PVRSeriesScopeUpdateType, RecordingType } from '../../../model/recordings/recordingTypes';
import type { RecordingChanges, RecordingRequest } from '../../core/adapter/RecordingOperations';
import { RecordingArguments, RecordingsAction, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import { createActionQuery, createActionsQuery } from '../transport/documents';
import { ofProfile } from './askers';

type Arguments = Readonly<Record<string, string | number | boolean | undefined>>;

/** Answers the new recording. A second one would only be refused, and nobody would know of the first. */
export const scheduleRecording =
  (request: RecordingRequest): Question =>
  (facts) => {
    // The subject comes first because the capability is checked by its resource type: recording
    // events may be supported where recording series is not. A request without a usable subject
    // therefore fails with InvalidParameter before support is looked at.
    const resource = subjectOf(request);
    const action = RecordingsAction.Record;
    if (!facts.capabilities.isActionSupported(resource.resourceType, action)) {
      throw notSupported(`Recording a ${resource.resourceType}`);
    }
    const { guardTimes = {}, startTime, isDeleteProtected } = request;
    // Guard times of 0 are turned into undefined here and so are not named for a new recording.
    // changeRecording does pass 0 on, as PT0S, since leaving it out there would keep the old guard
    // time.
    const args: Arguments = {
      Location: 'Network',
      GuardTimeStart: durationOf(guardTimes.start || undefined),
      GuardTimeEnd: durationOf(guardTimes.end || undefined),
      StartTime: startTime?.toISOString(),
      IsDeleteProtected: isDeleteProtected,
      ...(request.type === RecordingType.Series && scopeOf(request, facts)),
    };
    const options = { props: facts.propertyLists.Recording.basic };
    const asked = { ...ofProfile(facts.profileId), ...resource, actionName: action, args, options };
    // The flag stands after the spread, so that it holds whatever the created query carries.
    return { ...createActionQuery(facts, asked), doNotRepeat: true };
  };

/**
 * An event can be recorded as a series only if an episode with a seriesId is found for it. Without
 * one, or with a type that is neither Single nor Series, this throws before any request is built.
 */
function subjectOf({ type, event }: RecordingRequest) {
  if (type === RecordingType.Single) return { resourceType: Resources.Event, resourceId: event.id };
  const seriesId = findEpisode(event)?.seriesId;
  if (type !== RecordingType.Series || !seriesId) {
    throw new MWError(MWErrorType.InvalidParameter, `${event} can't be recorded as ${type}`);
  }
  return { resourceType: Resources.Series, resourceId: seriesId };
}

/**
 * At most one of the first three arguments has a value, as they depend on a single scope; the
 * channel is independent of it. StartingFromSeason with season 3 gives a SeedSeriesNumber of 3 and
 * leaves SeedEventId and RecordOnlyNewSince undefined.
 */
function scopeOf({ scope, event, startingSeason, boundChannelId }: RecordingRequest, { nowMs }: QueryFacts): Arguments {
  return {
    SeedEventId: scope === PVRRecordingScope.OnlyNext ? event.id : undefined,
    [RecordingArguments.RecordOnlyNewSince]: scope === PVRRecordingScope.OnlyNew ? isoOf(nowMs) : undefined,
    [RecordingArguments.SeedSeriesNumber]: scope === PVRRecordingScope.StartingFromSeason ? startingSeason : undefined,
    [RecordingArguments.SeedChannelId]: boundChannelId,
  };
}

/** What isn't named stays as it is. */
export const changeRecording =
  ({ id }: RecordingObject, { modifySeriesScope, guardTimes, isDeleteProtected }: RecordingChanges): Question =>
  (facts) => {
    const args = {
      ...(modifySeriesScope && changeOfScope(modifySeriesScope, facts)),
      GuardTimeStart: durationOf(guardTimes?.start),
      GuardTimeEnd: durationOf(guardTimes?.end),
      IsDeleteProtected: isDeleteProtected,
    };
    return createActionsQuery(facts, {
      ...ofProfile(facts.profileId),
      actionName: RecordingsAction.Update,
      resourceType: Resources.Recording,
      resources: [{ id, args }],
    });
  };

type ScopeChange = NonNullable<RecordingChanges['modifySeriesScope']>;

/**
 * Turning something off needs a value of its own, '0' or 'delete', because an argument that is
 * left out changes nothing. Each case touches a single argument, so the other parts of the scope
 * stay as they are.
 */
function changeOfScope({ type, startingSeason, eventId }: ScopeChange, { nowMs }: QueryFacts): Arguments {
  switch (type) {
    case PVRSeriesScopeUpdateType.TurnOnOnlyNew:
      return { [RecordingArguments.RecordOnlyNewSince]: isoOf(nowMs) };
    case PVRSeriesScopeUpdateType.TurnOffOnlyNew:
      return { [RecordingArguments.RecordOnlyNewSince]: '0' };
    case PVRSeriesScopeUpdateType.TurnOnOnlyNext:
      return { SeedEventId: eventId };
    case PVRSeriesScopeUpdateType.TurnOffOnlyNext:
      return { SeedEventId: 'delete' };
    case PVRSeriesScopeUpdateType.ChangeStartingSeason:
      return { [RecordingArguments.SeedSeriesNumber]: startingSeason ?? '0' };
  }
}

/** Answers nothing of what was done. */
export const actOnRecordings =
  (actionName: RecordingsAction, recordings: readonly RecordingObject[]): Question =>
  (facts) => {
    // Bare ids are enough, as this action takes no arguments; changeRecording pairs its id with
    // args instead.
    const resources = recordings.map(({ id }) => id);
    return createActionsQuery(facts, {
      ...ofProfile(facts.profileId),
      actionName,
      resourceType: Resources.Recording,
      resources,
    });
  };

function isoOf(timeMs: number): string {
  return new Date(timeMs).toISOString();
}

/**
 * Minutes become whole durations in seconds: 5 gives 5 * 60000 / 1000 = 300 and so 'PT300S'.
 * Undefined passes through as "not named", while 0 gives 'PT0S'.
 */
function durationOf(minutes: number | undefined): string | undefined {
  return minutes === undefined ? undefined : `PT${(minutes * MINUTE_MS) / SECOND_MS}S`;
}
