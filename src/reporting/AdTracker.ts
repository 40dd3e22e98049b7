import { httpFetch } from '../backoffice/core/http/httpFetch';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { queued } from '../core/queued';
import type { Ad } from '../playback/ads/Ad';
import type { AdSession } from '../playback/ads/AdSession';
import { TrackingEventsType } from '../playback/ads/adTypes';
import type { TrackingEvent } from '../playback/ads/TrackingEvent';

const TAG = 'AdTracker';

/** Players report their position once a second, a busy one later. What is further away was reached by a move. */
const LONGEST_STEP_S = 3;

const PLAYER_FAILED = 405;
const SESSION_FAILED = 900;

const ERROR_CODES: Partial<Record<MWErrorType, number>> = {
  [MWErrorType.PlaybackSourceCorrupted]: PLAYER_FAILED,
  [MWErrorType.PlaybackSourceError]: PLAYER_FAILED,
  [MWErrorType.PlaybackSourceMissing]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerInvalidSession]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerDeviceLimitReached]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerEntitlementError]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerGeoblocking]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerUnavailable]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerPreconditionFailed]: PLAYER_FAILED,
  [MWErrorType.DrmLicenseServerUnknownContent]: PLAYER_FAILED,
  [MWErrorType.DrmDvbNoAccess]: PLAYER_FAILED,
  [MWErrorType.PlaybackSessionError]: SESSION_FAILED,
  [MWErrorType.PlaybackLocationForbidden]: SESSION_FAILED,
  [MWErrorType.PlaybackVPNForbidden]: SESSION_FAILED,
  [MWErrorType.PlaybackEntitlementIssue]: SESSION_FAILED,
};

/** Follows a viewer through the advertisements of one stream. Positions are stream positions, in seconds. */
export class AdTracker {
  /** The one that plays. After a refresh of the list it stays the object that knows what was reported. */
  private ad?: Ad;
  /** Where the viewer has got into it. */
  private enteredAt = 0;
  private position?: number;
  private isRewinding = false;
  /** A part of it is not watched, so neither its quartiles nor its end count. */
  private isSkipped = false;
  private nextProgressAt = 0;
  private loadedCount = 0;
  private readonly sendInTurn = queued((event: TrackingEvent) => this.send(event));

  constructor(private readonly session: AdSession) {}

  follow(bufferedPosition = 0): void {
    const ads = this.session.info.adBreaks.flatMap((adBreak) => adBreak.ads);
    this.reportLoaded(ads, bufferedPosition);
    const position = this.session.playbackParametersProvider.getPosition();
    const step = position - (this.position ?? 0);
    if (!position || step === 0) return;
    this.position = position;

    const isPlayedOn = step > 0 && step <= LONGEST_STEP_S;
    const ad = ads.find(({ timeOffset, duration }) => timeOffset < position && position <= timeOffset + duration);
    if (String(ad) !== String(this.ad)) {
      // Its last moments lie between two reports.
      if (isPlayedOn) this.reportPassed(position);
      const isFromStart = ad && (isPlayedOn || Math.round(position) <= ad.timeOffset + 1);
      this.enter(ad, isFromStart ? ad.timeOffset : position);
    }
    this.reportPassed(position);
  }

  setRewinding(isRewinding: boolean): void {
    this.isRewinding = isRewinding;
    if (isRewinding) this.isSkipped = true;
  }

  noteSkip(): void {
    this.isSkipped = true;
  }

  reportNow(type: TrackingEventsType): void {
    const event = this.ad?.findEvent(type);
    if (event) void this.send(event);
  }

  reportError(type: MWErrorType): void {
    const { errorUrl = '' } = this.ad ?? {};
    const code = ERROR_CODES[type];
    if (!code || !/^https?:/i.test(errorUrl)) return;
    httpFetch(errorUrl.replace(/\[ERRORCODE\]/gi, String(code)), {}, { secret: true }).catch((error) =>
      Log.warn(TAG, 'The ad server was not told of an error', code, error),
    );
  }

  private enter(ad: Ad | undefined, position: number): void {
    this.ad = ad;
    this.enteredAt = position;
    this.isSkipped = this.isRewinding;
    this.nextProgressAt = 0;
    ad?.resetEventsState();
  }

  private reportLoaded(ads: readonly Ad[], bufferedPosition: number): void {
    for (const ad of ads.slice(this.loadedCount)) {
      if (ad.timeOffset >= bufferedPosition) return;
      this.loadedCount++;
      const event = ad.findEvent(TrackingEventsType.Loaded);
      if (event) void this.send(event);
    }
  }

  /** In the order of the advertisement, whatever of it lies between two positions. */
  private reportPassed(position: number): void {
    const { ad } = this;
    if (!ad) return;
    const { timeOffset, duration, skipOffset } = ad;
    const isDue = (at: number) => this.enteredAt <= timeOffset + at && timeOffset + at <= position;
    const report = (type: TrackingEventsType, at: number) => {
      const event = ad.findEvent(type);
      if (!event || event.reported || !isDue(at)) return;
      event.reported = true;
      void this.sendInTurn(event);
    };
    if (!this.isRewinding) {
      report(TrackingEventsType.Start, 0);
      report(TrackingEventsType.Impression, 0);
      const progress = ad.findEvent(TrackingEventsType.Progress);
      const isInside = position <= timeOffset + duration;
      if (progress && skipOffset > 0 && isInside && position >= timeOffset + this.nextProgressAt) {
        this.nextProgressAt += skipOffset;
        void this.sendInTurn(progress);
      }
    }
    if (this.isSkipped) return;
    // The end counts from its last second on, which a short one reaches before its last quartile.
    const end = Math.max(duration - 1, 0);
    const partAt = (share: number) => Math.min(Math.round(duration * share), end);
    report(TrackingEventsType.FirstQuartile, partAt(0.25));
    report(TrackingEventsType.Midpoint, partAt(0.5));
    report(TrackingEventsType.ThirdQuartile, partAt(0.75));
    report(TrackingEventsType.Complete, end);
  }

  /** To the server of the stream, which knows the session: of the event's own address only the query counts. */
  private async send(event: TrackingEvent): Promise<void> {
    const [, query] = event.url.split('?');
    const [base] = this.session.url.split('?');
    if (!query || !base) return Log.warn(TAG, 'An event has no address to go to', event.type, event.url);
    try {
      await httpFetch(`${base}?${query}`, {}, { secret: true });
    } catch (error) {
      Log.warn(TAG, 'An event was not sent', event.type, error);
      // The next position tries again, as long as the advertisement plays.
      event.reported = false;
    }
  }
}
