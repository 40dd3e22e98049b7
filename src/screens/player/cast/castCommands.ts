import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { CastSender } from '../../../platform/cast';

export interface CastCommands {
  play(): void;
  pause(): void;
  stop(): void;
  skipBack(): void;
  skipForward(): void;
  /** By so many seconds. */
  seek(offset: number): void;
}

const logFailure = (error: unknown) => Log.warn('Cast', 'The receiver refused', error);

/** What they have changed is told by the receiver. */
export function createCastCommands(sender: CastSender, stop: () => void): CastCommands {
  const seek = (offset: number) => void sender.seek(offset).catch(logFailure);
  return {
    play: () => void sender.play().catch(logFailure),
    pause: () => void sender.pause().catch(logFailure),
    stop,
    skipBack: () => seek(-mw.configuration.playbackSkip),
    skipForward: () => seek(mw.configuration.playbackSkip),
    seek,
  };
}
