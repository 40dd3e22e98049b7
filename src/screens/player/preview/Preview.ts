/*
 * Finds something to play for a media, plays it on the shared main player and tells its owner when
 * it starts, stops and ends. `start` looks up the item, subscribes to the player and then asks it
 * to play; from there the player's events drive the rest. Every ending, whether from an event, a
 * failed start or `dispose`, goes through `stop`, which acts once per start. Owners should
 * subscribe before `start` and call `dispose` when they are done.
 */
import { isCancelResponse } from '../../../core/cancellation';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isEvent, isSportEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PlaybackStopReason } from '../../../model/media/mediaTypes';
import { loadPlayers } from '../../../playback/loadPlayers';
import type { PlayerViews } from '../../../playback/PlayerViews';
import type { StartParameters } from '../../../playback/playbackRecords';
import { PlayerEvent } from '../../../playback/playerEvents';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { findPreviewItem } from './findPreviewItem';

const TAG = 'MediaPreview';

interface PreviewEvents {
  started: [];
  stopped: [];
  /** After `stopped`. */
  ended: [];
}

export function isPreviewSupported(media: MediaObject | undefined): media is MediaObject {
  return isTitle(media) || isSportEvent(media) || isEvent(media);
}

/** Plays a preview of one media on the main player, once, and gives way to whatever else is played there. */
export class Preview extends EventEmitter<PreviewEvents> {
  /**
   * Set from just before the player is asked until the first `stop`. While it is undefined there
   * is nothing to stop, so `stop` does nothing.
   */
  private item: MediaObject | undefined;
  private isDisposed = false;
  private isPlaying = false;
  private readonly cleanups: Unsubscribe[] = [];

  constructor(
    private readonly media: MediaObject,
    private readonly viewId: PlayerViews,
  ) {
    super();
  }

  async start(parameters: StartParameters): Promise<void> {
    try {
      // The main player is read only after this wait, once `loadPlayers` has finished.
      const [item] = await Promise.all([findPreviewItem(this.media), loadPlayers()]);
      const player = mw.players.main;
      // Much can change during the wait: the preview may have been disposed, or another view may
      // be playing. Leaving before `item` is set means a later `stop` won't touch that playback.
      if (!item || this.isDisposed || player.willInterruptPlaybackOnOtherView(this.viewId)) return;
      this.item = item;
      // Subscribes before the player is asked, so a `Ready` that comes during the start isn't
      // missed.
      this.followPlayer(item);
      const fixed = { playRate: 1, storageTag: TAG, allowPictureInPicture: false };
      // The fixed values are spread last and so win over the caller's.
      await player.start(this.viewId, item, { ...parameters, ...fixed });
    } catch (error) {
      // Also reached when the lookup fails; `item` is still undefined then and this does nothing.
      // A cancelled start is cleaned up like any other but isn't logged as an error.
      this.stop(PlaybackStopReason.Error);
      if (!isCancelResponse(error) && !isErrorOfType(error, MWErrorType.OperationCanceled)) {
        Log.error(TAG, `Failed to start the preview of ${this.media}`, error);
      }
    }
  }

  dispose(): void {
    this.isDisposed = true;
    this.stop(PlaybackStopReason.UserAction);
  }

  private followPlayer(item: MediaObject): void {
    const player = mw.players.main;
    // The player is shared, so its events may concern another media; they are matched by id.
    const isOwn = (media?: MediaObject) => media?.id === item.id;
    this.cleanups.push(
      player.on(PlayerEvent.Ready, () => {
        if (!isOwn(player.getCurrentMedia())) return;
        this.isPlaying = true;
        this.notify('started');
      }),
      player.on(PlayerEvent.EndOfContent, ({ media }) => {
        if (!isOwn(media)) return;
        // Stops first, because 'ended' is promised after 'stopped'. It also drops the
        // subscriptions, so the player's own `Stopped` for this item finds nothing left to do.
        this.stop(PlaybackStopReason.UserAction);
        this.notify('ended');
      }),
      player.on(PlayerEvent.Stopped, ({ media }) => isOwn(media) && this.stop(PlaybackStopReason.UserAction)),
      player.on(PlayerEvent.Error, ({ media }) => isOwn(media) && this.stop(PlaybackStopReason.Error)),
      player.on(PlayerEvent.BlockedByParentalControl, ({ blocked }) => {
        if (blocked) this.stop(PlaybackStopReason.UserAction);
      }),
      player.on(PlayerEvent.BlockedByPayPerView, ({ blocked }) => {
        if (blocked) this.stop(PlaybackStopReason.UserAction);
      }),
      mw.system.on(NativeNotificationEvent.PlaybackStopRequest, () => this.stop(PlaybackStopReason.UserAction)),
    );
  }

  private stop(reason: PlaybackStopReason): void {
    if (!this.item) return;
    // Cleared before anything else, so a call that comes back in from a listener returns at once
    // and 'stopped' can't be sent twice.
    this.item = undefined;
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    void this.stopPlayer(reason);
    // Without a `Ready` there was no 'started', so there is no 'stopped' either: the two come in
    // pairs.
    if (!this.isPlaying) return;
    this.isPlaying = false;
    this.notify('stopped');
  }

  private async stopPlayer(reason: PlaybackStopReason): Promise<void> {
    // A screen that opens asks for its stream in the same task. A stop before that would drop what was read ahead for it;
    // one afterwards is ignored, because the player has gone on to another view.
    await Promise.resolve();
    // Nobody awaits this promise, so a refusal is caught and logged here. The view id tells the
    // player whose playback is meant.
    await mw.players.main.stop(reason, this.viewId).catch((error: unknown) => Log.info(TAG, error));
  }
}
