/*
 * Turns the events of a cast sender into one value that tells the connection, the media and its
 * pause state, and carries the actions that change them. Events and actions that alter the value
 * end in update, which replaces it and notifies. Something to be cast either goes out at once or
 * waits until a session starts or resumes. Since sending and looking up are asynchronous, a shared
 * counter tells late answers from current ones. The sender is heard from start until dispose.
 */
import { isCancelResponse, makeCancelable } from '../../../core/cancellation';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ContentType } from '../../../model/media/mediaTypes';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import type { CastDevice, CastMediaReport, CastSender } from '../../../platform/cast';
import type { Cast, ChromecastActions, ChromecastState } from './cast';
import { isReceiverConnected, noCast } from './cast';
import { getMediaByChromecastMedia, mediaToCustomData } from './castCustomData';

const TAG = 'CastSession';

const { Disconnected, Connecting, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

/**
 * Spread before the rest of a change, so that a new media given after it wins. hasFailed isn't
 * part of it: a reported failure stays until hideErrorPopup.
 */
const NO_MEDIA = { media: undefined, event: undefined, playbackLimitations: undefined, isPaused: false } as const;

/** How things stand with the receivers, and what the viewer wants of them. */
export class CastSession extends EventEmitter<{ change: [] }> {
  private value: Cast;
  /** What is to be cast as soon as a receiver is connected; the position is in seconds. */
  private waiting?: { readonly media: MediaObject; readonly position: number };
  /** What the receiver played when it went out of reach. The catalogue may be out of reach too. */
  private formerMedia?: MediaObject;
  /** Counts what was sent, so that a late answer about an earlier media is dropped. */
  private sendings = 0;
  /**
   * Stops whatever followEvent has under way: the lookup at first, later the timer for the next
   * one.
   */
  private cancelEventUpdate: Unsubscribe | undefined;
  private readonly cleanups: Unsubscribe[] = [];

  constructor(private readonly sender: CastSender) {
    super();
    const actions: ChromecastActions = {
      castMedia: (media, position, contentType) => this.cast(media, position, contentType),
      stopCastingMedia: () => this.stopCasting(),
      castAfterConnecting: (media, position) => {
        // Only noted, even if a receiver is connected already: the next session start or
        // resumption sends it. A second request replaces the first.
        this.waiting = { media, position };
      },
      clearCastAfterConnectingRequest: () => {
        this.waiting = undefined;
      },
      showDeviceListPopup: () => this.update({ isDeviceListPopupVisible: true }),
      hideDeviceListPopup: () => this.update({ isDeviceListPopupVisible: false }),
      showDisconnectPopup: () => this.update({ isDisconnectPopupVisible: true }),
      hideDisconnectPopup: () => this.update({ isDisconnectPopupVisible: false }),
      hideErrorPopup: () => this.update({ hasFailed: false }),
      setRemoteControlHeight: (remoteControlHeight) => this.update({ remoteControlHeight }),
    };
    // The actions are made once and each update copies them on, so they stay the same functions
    // for the session's whole life.
    this.value = { ...noCast, ...actions };
  }

  getValue(): Cast {
    return this.value;
  }

  start(): void {
    const { events } = this.sender;
    // Serves a session that starts, one that resumes and one found at the outset. Connected is set
    // first, as cast goes on to MediaConnecting from there.
    const connect = (device: CastDevice) => {
      this.setConnection(Connected, { currentDevice: device });
      this.castWhatWaits();
    };
    this.cleanups.push(
      events.on('DevicesChanged', ({ devices }) => this.update({ availableDevices: devices })),
      events.on('SessionStarting', () => this.setConnection(Connecting)),
      events.on('SessionStarted', connect),
      events.on('SessionResumed', connect),
      events.on('SessionSuspended', () => this.suspend()),
      events.on('SessionStartFailed', () => this.disconnect({ hasFailed: true })),
      events.on('SessionEnded', () => this.disconnect()),
      events.on('MediaPlaybackStarted', () => this.setConnection(MediaConnected, { isPaused: false })),
      events.on('MediaPlaybackPaused', () => this.update({ isPaused: true })),
      events.on('MediaPlaybackPlaying', () => this.update({ isPaused: false })),
      events.on('MediaPlaybackEnded', () => this.endMedia()),
      events.on('CurrentMedia', (report) => void this.findMedia(report)),
      events.on('PlaybackLimitationsChanged', (playbackLimitations) => this.update({ playbackLimitations })),
      events.on('Error', () => this.endMedia({ hasFailed: true })),
    );
    this.findReceivers(connect).catch((error: unknown) => Log.warn(TAG, 'The receivers are unknown', error));
  }

  dispose(): void {
    this.cancelEventUpdate?.();
    for (const cleanup of this.cleanups.splice(0)) cleanup();
  }

  private async findReceivers(connect: (device: CastDevice) => void): Promise<void> {
    this.update({ availableDevices: await this.sender.getDevices() });
    const device = await this.sender.getConnectedDevice();
    // A session event may have come during the two awaits. Connecting once more would then set
    // MediaConnecting back to Connected.
    if (device && !isReceiverConnected(this.value)) connect(device);
  }

  private cast(media: MediaObject, position = 0, contentType?: ContentType): void {
    const sending = ++this.sendings;
    this.setConnection(MediaConnecting, { ...NO_MEDIA, media });
    this.followEvent(media);
    mediaToCustomData(media, position, contentType)
      .then((customData) => this.sender.castMedia(customData))
      .catch((error: unknown) => {
        Log.error(TAG, `Could not cast ${media}`, error);
        // A later cast, or the end of this one, has moved the counter on; this failure must not
        // undo the state that came of it.
        if (sending === this.sendings) this.endMedia({ hasFailed: true });
      });
  }

  private castWhatWaits(): void {
    const { waiting } = this;
    // Emptied before casting, so a session that resumes later doesn't cast the same thing again.
    this.waiting = undefined;
    if (waiting) this.cast(waiting.media, waiting.position);
  }

  private stopCasting(): void {
    // The value isn't touched here; it changes when the sender reports that the media has ended.
    this.sender.stop().catch((error: unknown) => Log.warn(TAG, 'Could not stop the receiver', error));
  }

  /** The receiver may play what was sent before this run. */
  private async findMedia(report: CastMediaReport): Promise<void> {
    // Taken before the lookup: if something is cast, ended or disconnected meanwhile, the counter
    // differs and the result is dropped.
    const { sendings } = this;
    if (report.id === this.value.media?.id) return;
    try {
      const media = report.id === this.formerMedia?.id ? this.formerMedia : await getMediaByChromecastMedia(report);
      if (!media || sendings !== this.sendings) return;
      this.setConnection(MediaConnected, { media });
      this.followEvent(media);
    } catch (error) {
      Log.warn(TAG, 'What the receiver plays is unknown', report.id, error);
    }
  }

  /** A channel goes by the programme that is on. */
  private followEvent(media: MediaObject): void {
    this.cancelEventUpdate?.();
    this.cancelEventUpdate = undefined;
    if (!isChannel(media)) return;
    const lookAgainAfter = (delayMs: number) => {
      // Never sooner than a minute: a programme with 20 seconds left, or already past its end, is
      // looked up after 60 seconds, one with 30 minutes left after 30 minutes.
      this.cancelEventUpdate = startTimer(Math.max(MINUTE_MS, delayMs), () => this.followEvent(media));
    };
    const lookup = makeCancelable(mw.catalog.getCurrentEvent(media));
    this.cancelEventUpdate = lookup.cancel;
    lookup.then(
      (event) => {
        this.update({ event });
        lookAgainAfter(event.end.getTime() - broadcastNowMs());
      },
      (error: unknown) => {
        // Whoever cancelled may have begun to follow another media; a timer set here would
        // overwrite its cancel function.
        if (isCancelResponse(error)) return;
        Log.warn(TAG, `What is on ${media} is unknown`, error);
        lookAgainAfter(0);
      },
    );
  }

  private endMedia(change?: Partial<ChromecastState>): void {
    this.forgetMedia();
    const { current } = this.value.connectionState;
    // Connected is only right if a receiver is there; an error before that leaves the connection
    // as it was.
    this.setConnection(isReceiverConnected(this.value) ? Connected : current, { ...NO_MEDIA, ...change });
  }

  /** It goes on without us, and tells what it plays when it is back. */
  private suspend(): void {
    this.formerMedia = this.value.media;
    this.forgetMedia();
    // With the media still set, findMedia would take the returning receiver's report of the same
    // id for something known and drop it.
    this.setConnection(Connecting, { media: undefined });
  }

  private disconnect(change?: Partial<ChromecastState>): void {
    this.forgetMedia();
    // A wish that waited for this connection must not be sent by a later one.
    this.waiting = undefined;
    this.setConnection(Disconnected, {
      ...NO_MEDIA,
      currentDevice: undefined,
      isDisconnectPopupVisible: false,
      ...change,
    });
  }

  private forgetMedia(): void {
    // Nothing is sent here, but answers to earlier sendings and lookups must count as late from
    // now on.
    this.sendings += 1;
    this.cancelEventUpdate?.();
  }

  private setConnection(current: ChromecastConnectionState, change?: Partial<ChromecastState>): void {
    // previous is read before the value is replaced. Setting the same state twice makes previous
    // equal to current.
    this.update({ connectionState: { current, previous: this.value.connectionState.current }, ...change });
  }

  private update(change: Partial<ChromecastState>): void {
    this.value = { ...this.value, ...change };
    this.notify('change');
  }
}
