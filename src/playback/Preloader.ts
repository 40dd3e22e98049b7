import { boProxy } from '../backoffice/core/boProxy';
import type { SessionOffer } from '../backoffice/core/PlaybackSessionManager';
import { isErrorOfType } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MINUTE_MS } from '../core/time';
import { startTimer } from '../core/timers';
import type { ChannelObject } from '../model/media/ChannelObject';
import type { MediaObject } from '../model/media/MediaObject';
import type { PlayerType } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';
import { AdSessionManagerFactory } from './ads/AdSessionManagerFactory';
import { LicenceSession } from './controller/LicenceSession';
import { sessionOf } from './PlayerSessions';
import { addRegion } from './streamAddress';

/** A live manifest is kept fresh all the while, and who has stayed this long has stopped zapping. */
const LIFETIME_MS = MINUTE_MS;

interface Preload {
  readonly channel: ChannelObject;
  readonly offer: Promise<SessionOffer | undefined>;
  readonly cancelExpiry: () => void;
}

/** Holds the ticket and the manifest of the one channel that is likely to be chosen next. No stream is taken for it. */
export class Preloader {
  private preload: Preload | undefined;

  constructor(private readonly playerType: PlayerType) {}

  /** Without a channel that could be played, it drops what it holds. */
  prepare(channel: ChannelObject | undefined, isStarting = false): void {
    if (!channel?.isSubscribed || !channel.isAvailableByPolicy || channel.isPPV) {
      this.drop();
      return;
    }
    if (channel.equals(this.preload?.channel)) return;
    this.drop();
    // Parental control hides a channel until its programme is known. A failure is for the start to find.
    mw.catalog.getCurrentEvent(channel).catch(() => {});
    const offer = this.askOffer(channel, isStarting);
    const preload = { channel, offer, cancelExpiry: startTimer(LIFETIME_MS, () => this.drop()) };
    this.preload = preload;
    this.readAhead(preload).catch((error: unknown) => Log.info('Preloader', 'No stream ahead of the start', error));
  }

  /** Hands over what is held for this media, and drops what is held for another. */
  async take(media: MediaObject): Promise<SessionOffer | undefined> {
    const { preload } = this;
    if (!preload?.channel.equals(media)) return void this.drop();
    preload.cancelExpiry();
    this.preload = undefined;
    const offer = await preload.offer;
    return Date.now() < (offer?.asset.ticketExpiration ?? Infinity) ? offer : undefined;
  }

  private drop(): void {
    this.preload?.cancelExpiry();
    this.preload = undefined;
    platformServices.player.preload(this.playerType, undefined);
  }

  private async readAhead(preload: Preload): Promise<void> {
    const { channel } = preload;
    const offer = await preload.offer;
    if (this.preload !== preload) return;
    // An ad session gives the stream another address.
    if (!offer || offer.asset.isAdvertisement || AdSessionManagerFactory.isSessionNeeded(offer.asset.url)) return;
    const { asset } = offer;
    const request = { session: sessionOf(offer), media: channel, playable: channel };
    const record = await new LicenceSession().open(asset, request);
    const access = { ...record, audioLanguage: mw.customer.currentProfile?.audioLanguage };
    if (this.preload === preload) platformServices.player.preload(this.playerType, addRegion(asset), access);
  }

  private async askOffer(channel: ChannelObject, isStarting: boolean): Promise<SessionOffer | undefined> {
    try {
      const request = { media: channel, playable: channel, isAhead: !isStarting };
      return await boProxy.playbackSessionManager.offerSession(request);
    } catch (error) {
      // A start that waits for it by now reports it. A forbidden place is announced only to a request of its own.
      const isForStart = isStarting || !isErrorOfType(error, MWErrorType.PlaybackLocationForbidden);
      if (isForStart && this.preload?.channel !== channel) throw error;
      // One that comes later asks again.
      Log.info('Preloader', 'No ticket ahead of the start', error);
      return undefined;
    }
  }
}
