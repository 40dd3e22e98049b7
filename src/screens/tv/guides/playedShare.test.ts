import { expect, it } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { ContentType } from '../../../model/media/mediaTypes';
import { hourOf, NOON_MS } from '../../../testing/catalogStage';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { calculatePlayerProgress } from './playedShare';

const HALF_PAST = NOON_MS + HOUR_MS / 2;

it.each([
  { what: 'live', contentType: ContentType.LIVE, currentTime: 0, share: 0.5 },
  { what: 'paused for a quarter', contentType: ContentType.NPLTV, currentTime: HALF_PAST / 1000 - 900, share: 0.25 },
  { what: 'replayed', contentType: ContentType.TSTV, currentTime: 2700, share: 0.75 },
])('a programme that is $what shows how far the picture is', ({ contentType, currentTime, share }) => {
  bindFakeModelContext({ nowMs: () => HALF_PAST });
  expect(calculatePlayerProgress(hourOf('news'), { contentType, currentTime })).toBe(share);
});
