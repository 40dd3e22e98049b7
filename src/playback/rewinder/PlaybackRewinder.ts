import { EventEmitter } from '../../core/EventEmitter';
import type { ParameterChange } from '../playbackRecords';
import type { PlaybackRewinderEvents, RewindDirection } from './rewinderTypes';

/** Fast forward and fast backward. */
export abstract class PlaybackRewinder extends EventEmitter<PlaybackRewinderEvents> {
  /** Begins a rewind, or changes the speed of the one that runs. */
  abstract start(direction: RewindDirection): Promise<void>;
  /** Ends it with a last seek to where it has come. */
  abstract stop(): Promise<void>;
  /** Ends it without a further seek. */
  abstract stopImmediately(): Promise<void>;
  /** Takes every change that somebody else makes. */
  abstract updateParameters(change: ParameterChange): void;
  abstract isRewinding(): boolean;
  abstract getRewindDirection(): RewindDirection | undefined;
}
