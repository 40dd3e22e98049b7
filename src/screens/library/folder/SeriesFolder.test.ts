import { beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { hourOf, idsOf } from '../../../testing/catalogStage';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { episodeOf, recordingOf } from '../../../testing/mediaRecords';
import { SeriesFolder } from './SeriesFolder';

beforeAll(() => void bindFakePlatform());

const episodeNumber = (number: number) =>
  Object.assign(recordingOf({ event: hourOf(`${number}`, { title: episodeOf({ number }) }) }), { id: `${number}` });

function setStage(status = RecordingStatus.Recorded) {
  const stage = {
    parent: recordingOf({ recordingType: RecordingType.Series }) as RecordingObject | undefined,
    children: [episodeNumber(3), episodeNumber(1), episodeNumber(2)],
    isInFront: true,
    leave: vi.fn(),
  };
  const getRecordings = vi.fn(async ({ id }: { id?: string }) => {
    if (!id) return stage.children;
    return stage.parent ? [stage.parent] : [];
  });
  const deleteRecordings = async (deleted: readonly RecordingObject[]) => {
    stage.children = stage.children.filter((child) => !deleted.includes(child));
    await folder.refresh();
  };
  bindFakeMiddleware({ pvr: { getRecordings, deleteRecordings }, configuration: {} });
  const screen = { isInFront: () => stage.isInFront, leave: stage.leave, onChange: () => {} };
  const folder = new SeriesFolder(recordingOf({ recordingType: RecordingType.Series }), status, screen);
  return { folder, stage, getRecordings };
}

it.each([
  { status: RecordingStatus.Recorded, order: ['1', '2', '3'] },
  { status: RecordingStatus.Scheduled, order: ['3', '1', '2'] },
])('shows episodes that are $status in the order $order', async ({ status, order }) => {
  const { folder } = setStage(status);
  await folder.open();
  expect(idsOf(folder.recordings)).toEqual(order);
});

it('stays when it was opened empty, and leaves when it turns out to be still empty', async () => {
  const { folder, stage } = setStage();
  stage.children = [];
  await folder.open();
  expect(stage.leave).not.toHaveBeenCalled();
  await folder.refresh();
  expect(stage.leave).toHaveBeenCalledOnce();
});

it('asks again when it could not be loaded, and never says meanwhile that there are none', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { folder, getRecordings } = setStage();
  getRecordings.mockRejectedValueOnce(new Error('down'));
  await folder.open();
  expect([folder.isLoading, folder.recordings]).toEqual([true, []]);
  await vi.advanceTimersByTimeAsync(2000);
  expect([folder.isLoading, folder.recordings.length]).toEqual([false, 3]);
});

it('leaves once when all is deleted, though it hears of that in several ways', async () => {
  const { folder, stage } = setStage();
  await folder.open();
  await folder.delete(folder.recordings.slice(0, 2));
  expect(stage.leave).not.toHaveBeenCalled();
  await folder.delete(folder.recordings);
  folder.close();
  expect(stage.leave).toHaveBeenCalledOnce();
});

it('never lists the whole library once its series is gone, and waits until it is in front again', async () => {
  const { folder, stage, getRecordings } = setStage();
  await folder.open();
  Object.assign(stage, { parent: undefined, isInFront: false });
  await folder.refresh();
  await folder.refresh();
  expect(getRecordings.mock.calls.every(([query]) => query.id || 'parentRecording' in query)).toBe(true);
  expect(stage.leave).not.toHaveBeenCalled();
  stage.isInFront = true;
  await folder.refresh();
  expect(stage.leave).toHaveBeenCalledOnce();
});
