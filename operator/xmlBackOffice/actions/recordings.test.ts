/*
 * Records a programme and a series, and checks what the protocol tells of them against what the
 * household's recorder holds. A recording made from an event stands alone, while that of a series
 * has seasons below it and episodes below those. The tests share the helpers of openLibrary, but
 * each opens a library of its own, so no recording carries over from one to the next.
 */
import { expect, it } from 'vitest';
import type { Question } from '../../../src/backoffice/xml/QuorinRequest';
import type { QueryRecord } from '../../../src/backoffice/xml/transport/documents';
import {
  createActionQuery,
  createActionsQuery,
  createResourcesQuery,
  createRootRelationQuery,
} from '../../../src/backoffice/xml/transport/documents';
import { HOUR_MS } from '../../catalogue/time';
import { openXmlBackOffice } from '../../testing/xmlBackOffice';

async function openLibrary() {
  const stage = await openXmlBackOffice();
  const { ask, catalogue, clock } = stage;
  // The first event may be running already, so the second one in the next six hours is taken,
  // which still has to start.
  const [, tonight] = catalogue.channels
    .filter(({ number }) => number === 7)
    .flatMap((channel) => catalogue.guide.getEvents(channel, clock.timeMs, clock.timeMs + 6 * HOUR_MS));
  // Stops here with a clear reason; otherwise the tests would go on with an undefined event.
  if (!tonight) throw new Error('The guide has no film tonight');
  // Asks for the same properties whether an event or a series is recorded, though not all of them
  // apply to both.
  const act = (
    actionName: string,
    resourceType: 'Event' | 'Series',
    resourceId: string,
    args: Record<string, string>,
  ) =>
    ask((facts) =>
      createActionQuery(facts, {
        ...{ actionName, resourceType, resourceId, args },
        options: { props: 'Type,State,FactoryState,GuardTimeStart,IsDeleteProtected,SeedSeriesNumber' },
      }),
    );
  const list =
    (query: QueryRecord): Question =>
    (facts) =>
      createRootRelationQuery(facts, { relationName: 'Recordings', query });
  return { ...stage, tonight, act, list };
}

it('records a programme, marks it and tells when there is no more room', async () => {
  const { ask, act, household, tonight, clock } = await openLibrary();
  // Asked before and after recording, so the change of IsRecorded can come from nothing else.
  const marks: Question = (facts) =>
    createResourcesQuery(facts, {
      resourceType: 'Event',
      resourceIds: [{ id: tonight.uid }],
      query: { props: 'IsRecorded' },
    });
  expect(await ask(marks)).toEqual({ Events: { Event: { id: tonight.uid, IsRecorded: false } } });
  // The action is sent to an event but answers the recording made of it. FactoryState and
  // SeedSeriesNumber were asked for as well, and must be missing here because they belong to
  // series.
  expect(await act('Record', 'Event', tonight.uid, { GuardTimeStart: 'PT300S', IsDeleteProtected: 'true' })).toEqual({
    Recording: {
      id: expect.any(String),
      ...{ Type: 'Event', State: 'Scheduled', GuardTimeStart: 'PT300S', IsDeleteProtected: true },
    },
  });
  expect(await ask(marks)).toEqual({ Events: { Event: { id: tonight.uid, IsRecorded: true } } });

  // The space is set to exactly the minutes already taken, so nothing is left and the next request
  // must fail, whatever its length.
  household.recorder.spaceMinutes = household.recorder.getTakenMinutes(clock.timeMs);
  await expect(act('Record', 'Event', tonight.uid, {})).rejects.toMatchObject({
    errorCode: 'ERecording.QuotaExceeded',
  });
});

it('lists a series with its seasons, and their episodes below them', async () => {
  const { ask, list } = await openLibrary();
  // A season is of type Series too, so the type alone would list seasons beside their series.
  // Having no parent is what leaves the top level.
  const { Recordings } = await ask(
    list({
      props: 'Type,FactoryState',
      filter: 'ParentRecordingCount==0&&Type==Series',
      ChildRecordings: { props: 'Type', ChildRecordings: { props: 'Type', limit: 1, ParentRecordings: {} } },
    }),
  );
  // Each season is asked for one episode at most, so Recording is an object here. The episode in
  // turn has to know its parent.
  const season = (number: number) => ({
    id: expect.stringMatching(new RegExp(`^recording-series-.*-s${number}$`)),
    Type: 'Series',
    ChildRecordings: {
      Recording: { id: expect.any(String), Type: 'Event', ParentRecordings: { Recording: expect.anything() } },
    },
  });
  // One object and not an array: no second series, and no season, may come through the filter.
  expect(Recordings).toEqual({
    Recording: {
      ...{ id: expect.any(String), Type: 'Series', FactoryState: 'Active' },
      ChildRecordings: { Recording: [season(1), season(2)] },
    },
  });
});

it('changes what is wanted of a series, and leaves the rest of that', async () => {
  const { ask, act, catalogue, household, clock } = await openLibrary();
  const [series] = catalogue.library.series;
  // Fails the test if the library has no series, and the return tells the compiler that there is
  // one from here on.
  if (!series) return expect.unreachable();
  const made = await act('Record', 'Series', series.uid, { SeedSeriesNumber: '2', SeedChannelId: 'channel-1' });
  expect(made).toMatchObject({ Recording: { Type: 'Series', FactoryState: 'Active', SeedSeriesNumber: 2 } });
  // The recording of a series has an id derived from the series, so it needn't be read from the
  // answer.
  const id = `recording-${series.uid}`;
  const change = (args: Record<string, string>) =>
    ask((facts) =>
      createActionsQuery(facts, { actionName: 'Update', resourceType: 'Recording', resources: [{ id, args }] }),
    );
  // The two updates name different arguments. What one of them leaves out has to survive it, and
  // that is the point of this test.
  await change({ RecordOnlyNewSince: '2026-03-10T20:00:00.000Z', GuardTimeEnd: 'PT600S' });
  // Season 0 means no limit any more and not a season with that number, so fromSeason must become
  // undefined. A guard time of PT0S is a real zero.
  await change({ SeedSeriesNumber: '0', GuardTimeStart: 'PT0S' });
  const recording = household.recorder.getRecordings(clock.timeMs).find((candidate) => candidate.id === id);
  // channelUid is still that of the first request, and after is the PT600S of the first update:
  // 600 seconds, or 600,000 milliseconds. The season and the guard time before come from the
  // second.
  expect(recording).toMatchObject({
    scope: { fromSeason: undefined, channelUid: 'channel-1', newSinceMs: clock.timeMs },
    guardMs: { before: 0, after: 600_000 },
  });
});
