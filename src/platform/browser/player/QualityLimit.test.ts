import { expect, it, vi } from 'vitest';
import { MINUTE_MS } from '../../../core/time';
import { QualityLimit } from './QualityLimit';

it('goes down once for each height at which frames are dropped, and back up when five minutes were smooth', () => {
  vi.useFakeTimers();
  const video = { videoHeight: 0 } as HTMLVideoElement & { videoHeight: number };
  const limits: number[] = [];
  const quality = new QualityLimit(video, ({ abr }) => limits.push(abr.restrictions.maxHeight));
  quality.enterPhase(1080, true);
  for (video.videoHeight of [1080, 1080, 720, 360, 360]) quality.onFramesDropped();
  expect(limits).toEqual([1079, 719, 480]);
  vi.advanceTimersByTime(5 * MINUTE_MS);
  expect(limits.at(-1)).toBe(1080);
});
