import type shaka from 'shaka-player';
import { expect, it } from 'vitest';
import { NO_BOUNDARIES } from '../../playbackWindow';
import { Playhead } from './Playhead';

it('goes where it was sent, although the library jumps a gap before it has heard of that', () => {
  const video = { currentTime: 21 } as HTMLVideoElement;
  const player = { isLive: () => false, seekRange: () => ({ start: 0, end: 60 }) } as shaka.Player;
  const playhead = new Playhead(player, video, undefined, () => NO_BOUNDARIES);
  const jumpGap = (to: number) => {
    video.currentTime = to;
    playhead.onGapJumped();
  };
  playhead.moveTo(6);
  jumpGap(20);
  expect(video.currentTime).toBe(6);
  playhead.onSeeking();
  jumpGap(8);
  expect(video.currentTime, 'a gap that is really there').toBe(8);
});
