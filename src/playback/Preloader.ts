import { boProxy } from '../backoffice/core/boProxy';
import type { SessionOffer } from '../backoffice/core/playback/PlaybackSessionManager';
import { isErrorOfType } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MINUTE_MS } from '../core/time';
import { startTimer } from '../core/timers';
import type { ChannelObject } from '../model/media/ChannelObject';
import { isChannel } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import type { LikelyStream, PlayerType } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';
import { AdSessionManagerFactory } from './ads/AdSessionManagerFactory';
import { LicenceSession } from './controller/LicenceSession';
import { sessionOf } from './PlayerSessions';
import { addRegion } from './streamAddress';

const TAG = 'Preloader';

/** A live manifest is kept fresh all the while, and who has stayed this long has stopped zapping. */
const LIFETIME_MS = MINUTE_MS;

interface Preload {
  readonly channel: ChannelObject;
  readonly offer: Promise<SessionOffer | undefined>;
  readonly cancelExpiry: () => void;
  /** Absent until it can be read. */
  stream?: LikelyStream;
}

/** Holds the tickets and the manifests of the channels that are likely to be chosen next. No stream is taken for them. */
export class Preloader {
  private preloads: readonly Preload[] = [];

  constructor(private readonly playerType: PlayerType) {}

  /** The likeliest first. What is held for any other channel is dropped. */
  prepare(channels: readonly ChannelObject[]): void {
    const playable = channels.filter(isPlayable);
    const held = this.preloads.filter(({ channel }) => playable.some((wanted) => wanted.equals(channel)));
    for (const preload of this.preloads) if (!held.includes(preload)) preload.cancelExpiry();
    this.preloads = playable.map(
      (channel) => held.find((preload) => channel.equals(preload.channel)) ?? this.begin(channel),
    );
    this.readAhead();
  }

  /**
   * The ticket for a start, as the viewer has now asked for it. The device drops by itself what was read for others, and
   * not before the picture.
   */
  prepareStart(media: MediaObject | undefined): void {
    const channel = isChannel(media) && isPlayable(media) ? media : undefined;
    const held = this.preloads.find((preload) => channel?.equals(preload.channel));
    for (const preload of this.preloads) if (preload !== held) preload.cancelExpiry();
    this.preloads = [];
    if (held) this.preloads = [held];
    else if (channel) this.preloads = [this.begin(channel, true)];
  }

  /** Hands over what is held for this media. */
  async take(media: MediaObject): Promise<SessionOffer | undefined> {
    const preload = this.preloads.find(({ channel }) => channel.equals(media));
    if (!preload) return undefined;
    preload.cancelExpiry();
    this.preloads = this.preloads.filter((other) => other !== preload);
    const offer = await preload.offer;
    return Date.now() < (offer?.asset.ticketExpiration ?? Infinity) ? offer : undefined;
  }

  private begin(channel: ChannelObject, isStarting = false): Preload {
    // Parental control hides a channel until its programme is known. A failure is for the start to find.
    mw.catalog.getCurrentEvent(channel).catch(() => {});
    const preload: Preload = {
      channel,
      offer: this.askOffer(channel, isStarting),
      cancelExpiry: startTimer(LIFETIME_MS, () => this.expire(preload)),
    };
    if (!isStarting) {
      this.findStream(preload).catch((error: unknown) => Log.info(TAG, 'No stream ahead of the start', error));
    }
    return preload;
  }

  private expire(preload: Preload): void {
    this.preloads = this.preloads.filter((other) => other !== preload);
    this.readAhead();
  }

  private readAhead(): void {
    const { hasTwoDecoders } = mw.configuration;
    const streams = this.preloads.flatMap(({ stream }, index) =>
      stream ? { ...stream, mayUseDecoder: hasTwoDecoders && index === 0 } : [],
    );
    platformServices.player.preload(this.playerType, streams);
  }

  private async findStream(preload: Preload): Promise<void> {
    const { channel } = preload;
    const isWanted = () => this.preloads.includes(preload);
    const offer = await preload.offer;
    if (!isWanted()) return;
    // An ad session gives the stream another address.
    if (!offer || offer.asset.isAdvertisement || AdSessionManagerFactory.isSessionNeeded(offer.asset.url)) return;
    const { asset } = offer;
    const request = { session: sessionOf(offer), media: channel, playable: channel };
    const record = await new LicenceSession().open(asset, request);
    if (!isWanted()) return;
    const { audioLanguage } = mw.customer.currentProfile ?? {};
    preload.stream = { ...record, url: addRegion(asset), audioLanguage };
    this.readAhead();
  }

  private async askOffer(channel: ChannelObject, isStarting: boolean): Promise<SessionOffer | undefined> {
    try {
      const request = { media: channel, playable: channel, isAhead: !isStarting };
      return await boProxy.playbackSessionManager.offerSession(request);
    } catch (error) {
      // A start that waits for it by now reports it. A forbidden place is announced only to a request of its own.
      const isForStart = isStarting || !isErrorOfType(error, MWErrorType.PlaybackLocationForbidden);
      if (isForStart && !this.preloads.some((preload) => preload.channel === channel)) throw error;
      // One that comes later asks again.
      Log.info(TAG, 'No ticket ahead of the start', error);
      return undefined;
    }
  }
}

function isPlayable({ isSubscribed, isAvailableByPolicy, isPPV }: ChannelObject): boolean {
  return isSubscribed && isAvailableByPolicy && !isPPV;
}
