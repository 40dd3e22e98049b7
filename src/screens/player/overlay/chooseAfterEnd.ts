import type { BingeControls } from './overlayParts';

export enum AfterEnd {
  /** Something else is about to start; what ended was the last advertisement before it. */
  Wait = 'wait',
  ResumeInterrupted = 'resumeInterrupted',
  PlayNext = 'playNext',
  /** The next episode was offered, and it is for the viewer to choose. */
  Stay = 'stay',
  Leave = 'leave',
}

interface Circumstances {
  readonly isStarting: boolean;
  readonly ctaPlaybackRunning: boolean;
  readonly bingeControls: Pick<BingeControls, 'isEpisode' | 'isLastEpisode' | 'nextEpisode'>;
  /** Whether the next episode starts without being asked for. */
  readonly playsOn: boolean;
  /** The next episode was started, and the viewer has turned back. */
  readonly hasTurnedBack: boolean;
}

/** The one place that decides what follows on the end of a playback. */
export function chooseAfterEnd(circumstances: Circumstances): AfterEnd {
  const { isEpisode, isLastEpisode, nextEpisode } = circumstances.bingeControls;
  if (circumstances.isStarting) return AfterEnd.Wait;
  if (circumstances.ctaPlaybackRunning) return AfterEnd.ResumeInterrupted;
  if (!isEpisode || isLastEpisode || circumstances.hasTurnedBack) return AfterEnd.Leave;
  return circumstances.playsOn && nextEpisode?.isPlayAllowed() ? AfterEnd.PlayNext : AfterEnd.Stay;
}
