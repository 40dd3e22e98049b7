import { canStartByItself, isOfferable } from '../series/offerRules';
import type { BingeControls } from '../series/useBingeControls';

export enum AfterEnd {
  /** Something else is about to start; what ended was the last advertisement before it. */
  Wait = 'wait',
  ResumeInterrupted = 'resumeInterrupted',
  PlayNext = 'playNext',
  /** It is for the viewer to choose whether the next episode starts. */
  OfferNext = 'offerNext',
  Leave = 'leave',
}

interface Circumstances {
  readonly isStarting: boolean;
  readonly ctaPlaybackRunning: boolean;
  readonly bingeControls: Pick<BingeControls, 'nextEpisode'>;
  /** Whether the next episode starts without being asked for. */
  readonly playsOn: boolean;
  /** The next episode was started, and the viewer has turned back. */
  readonly hasTurnedBack: boolean;
}

/** The one place that decides what follows on the end of a playback. */
export function chooseAfterEnd(circumstances: Circumstances): AfterEnd {
  const { nextEpisode } = circumstances.bingeControls;
  if (circumstances.isStarting) return AfterEnd.Wait;
  if (circumstances.ctaPlaybackRunning) return AfterEnd.ResumeInterrupted;
  if (!isOfferable(nextEpisode) || circumstances.hasTurnedBack) return AfterEnd.Leave;
  return circumstances.playsOn && canStartByItself(nextEpisode) ? AfterEnd.PlayNext : AfterEnd.OfferNext;
}
