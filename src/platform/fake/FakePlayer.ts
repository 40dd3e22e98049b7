import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import type {
  NativeEventType,
  NativePlaybackEvent,
  NativePlaybackPayloads,
  NativePlayerModule,
  NativePlayerParameters,
  StreamAnswer,
} from '../nativePlayer';
import { NO_STREAM, NO_VIEW, PlaybackFailure, PlayerType } from '../nativePlayer';

/** A main player that keeps what it is told, and reports only what a test makes it report. */
export class FakePlayer implements NativePlayerModule {
  readonly startedUrls: string[] = [];
  url: string | undefined;
  preloadedUrl: string | undefined;
  viewId = NO_VIEW;
  streamId = NO_STREAM;
  isHidden = false;
  isMuted = false;
  /** Runs between a start and its answer, which it may delay or turn into a rejection. */
  onStart: ((url: string) => void | Promise<void>) | undefined;
  private readonly events = new EventEmitter<{ event: [NativePlaybackEvent] }>();

  report<Type extends NativeEventType>(
    eventType: Type,
    payload: NativePlaybackPayloads[Type],
    streamId?: number,
  ): void {
    const event = { playerType: PlayerType.MAIN, streamId: streamId ?? this.streamId, eventType, [eventType]: payload };
    this.events.notify('event', event);
  }

  async setParameters(viewId: number, { url, stop, hideVideo, mute }: NativePlayerParameters): Promise<StreamAnswer> {
    this.isHidden = hideVideo ?? this.isHidden;
    this.isMuted = mute ?? this.isMuted;
    if (this.url && (stop || url)) {
      this.report('stopped', { url: this.url });
      this.url = undefined;
    }
    const streamId = url ? ++this.streamId : this.streamId;
    if (url) {
      this.url = url;
      this.viewId = viewId;
      this.startedUrls.push(url);
      await this.onStart?.(url);
    }
    return { streamId };
  }

  async switchPlayerView(_oldViewId: number, newViewId: number): Promise<StreamAnswer> {
    this.viewId = newViewId;
    return { streamId: this.streamId };
  }

  async setPlaybackBoundaries(): Promise<void> {
    throw new PlaybackFailure(this.streamId, notSupported('setPlaybackBoundaries'));
  }

  async updateThumbnail(): Promise<undefined> {
    throw new PlaybackFailure(this.streamId, notSupported('updateThumbnail'));
  }

  onPlaybackEvent(listener: (event: NativePlaybackEvent) => void): Unsubscribe {
    return this.events.on('event', listener);
  }

  registerView(): Unsubscribe {
    return () => {};
  }

  warmUp(): void {}

  preload(playerType: PlayerType, url?: string): void {
    if (playerType === PlayerType.MAIN) this.preloadedUrl = url;
  }
}
