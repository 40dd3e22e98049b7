import { expect, it, vi } from 'vitest';
import { middlewareAtOperator } from '../../../operator/testing/middlewareAtOperator';
import { mw } from '../../core/mw';
import { DAY_MS } from '../../core/time';
import { RecordingStatus, RecordingType } from '../../model/recordings/recordingTypes';
import { loadPlayers } from '../../playback/loadPlayers';
import { fetchMediaToPlay } from './fetchMediaToPlay';

it.each(['Vrx7', 'Pellagon'] as const)('plays a recording that is older than the guide: %s', async (backOffice) => {
  await middlewareAtOperator({ backOffice });
  await loadPlayers();
  const library = await mw.pvr.getRecordings({ type: RecordingType.Single, status: [RecordingStatus.Recorded] });
  const recording = library.find(({ event }) => event && event.end.getTime() < Date.now() - 15 * DAY_MS);
  const event = recording?.event ?? expect.unreachable();
  await vi.waitUntil(() => event.isRecorded);
  await expect(mw.catalog.getEventById(event.id)).rejects.toThrow();
  expect(await fetchMediaToPlay(event)).toMatchObject({ id: recording?.id });
});
