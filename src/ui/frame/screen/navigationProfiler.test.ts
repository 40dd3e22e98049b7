import { expect, it, vi } from 'vitest';
import { Log, LogLevel } from '../../../core/log';
import { developerMode } from '../../../services/developer/developerMode';
import { developerInfo } from '../../../services/system/developerInfo';
import { navigationProfiler } from './navigationProfiler';

it('tells developers how long the visits to a screen have waited for their first picture', () => {
  vi.useFakeTimers();
  vi.spyOn(Log, 'level').mockReturnValue(LogLevel.PROFILER);
  const isOn = vi.spyOn(developerMode, 'isOn').mockReturnValue(true);
  developerInfo.enable();
  const visit = (waitMs: number) => {
    navigationProfiler.navigationStarted('zapper');
    for (let playback = 0; playback < 2; playback++) {
      vi.advanceTimersByTime(waitMs);
      navigationProfiler.playbackStarted('zapper');
    }
    return developerInfo.getEntries().map(({ key, body }) => `${key}=${body}`);
  };
  expect(visit(900)).toContain('zapper.FirstPlaybackStarted.Last=900ms');
  const afterTwo = ['zapper.FirstPlaybackStarted.Last=700ms', 'zapper.FirstPlaybackStarted.Avg=800ms'];
  expect(visit(700)).toEqual(afterTwo);
  isOn.mockReturnValue(false);
  expect(visit(100)).toEqual(afterTwo);
});
