/*
 * Translates between player events and the library. Events come in through handlePlayerEvent,
 * which stores position, duration, bitrate and pause state and passes some of them on to the
 * observer at once; the library can read the stored values back through the getters. Positions are
 * kept in the player's seconds and leave as milliseconds, so the units change only in the getters
 * and in the seek notice.
 */
import { MWErrorType } from '../../core/errorTypes';
import type { Fields } from '../../core/lenient';
import { fieldsOf, numberOf, textOf } from '../../core/lenient';
import { SECOND_MS } from '../../core/time';
import { ContentType } from '../../model/media/mediaTypes';
import type { GenericPlayerApi, PlayerObserver } from '../../platform/cdnLibrary';
import { CdnError } from '../../platform/cdnLibrary';
import { deviceInfo } from '../../platform/deviceInfo';
import { PlayerEvent } from '../playerEvents';

const BITS_PER_KILOBIT = 1000;

/** Follows the events of one playback, and tells and answers the delivery network's library in its own terms. */
export class ZorvanBpkPlayerAdapter implements GenericPlayerApi {
  /**
   * While it is unset, events still update the fields but are told to nobody.
   */
  observer: PlayerObserver | undefined;
  /** Of the last error. */
  bpkErrorCode: CdnError | undefined;
  private position = 0;
  private duration = 0;
  private bitrate = 0;
  private paused = false;
  private sessionStarted = false;
  private contentType: string = ContentType.UNKNOWN;

  handlePlayerEvent(event: PlayerEvent, payload?: unknown): void {
    const fields = fieldsOf(payload);
    switch (event) {
      case PlayerEvent.Ready:
        // Ready may come again within a playback, but the first image is told only once.
        if (!this.sessionStarted) this.observer?.notifyFirstImage();
        this.sessionStarted = true;
        break;
      case PlayerEvent.Buffering:
        this.observer?.notifyStallStart();
        break;
      case PlayerEvent.Buffered:
        // True when playback goes on after the stall, false when it is paused.
        this.observer?.notifyStallEnd(!this.paused);
        break;
      case PlayerEvent.BitrateChanged:
        // 2 500 000 bits per second become 2500.
        this.bitrate = numberOf(fields.bitrate) / BITS_PER_KILOBIT;
        this.observer?.notifyLayerSwitch(this.bitrate);
        break;
      case PlayerEvent.BeforeParametersChanged:
        this.applyParameters(fields);
        break;
      case PlayerEvent.PositionChanged:
        this.position = numberOf(fields.position);
        // The length of the window, not its end: from 10 to 70 gives 60.
        this.duration = numberOf(fields.endPosition) - numberOf(fields.beginPosition);
        break;
      case PlayerEvent.Seek:
        // Leaves the stored position alone; the next PositionChanged updates it.
        this.observer?.notifySeek(
          numberOf(fields.positionBeforeSeek) * SECOND_MS,
          numberOf(fields.position) * SECOND_MS,
        );
        break;
      case PlayerEvent.Error:
        this.bpkErrorCode = mapErrorTypeToSmartLibError(fields.type);
        break;
    }
  }

  getPlayerName(): string {
    return 'ZorvanPlayer';
  }

  getVersion(): string {
    return '1.0.0';
  }

  getOSName(): string {
    return deviceInfo.getSystemName();
  }

  getDeviceVersion(): string {
    return deviceInfo.getSystemVersion();
  }

  getDeviceType(): string {
    return deviceInfo.deviceType;
  }

  getTotalDuration(): number {
    // A live window has a length too, but it is no total duration, so 0 is answered instead.
    const isLive = this.contentType === ContentType.LIVE || this.contentType === ContentType.NPLTV;
    return isLive ? 0 : this.duration * SECOND_MS;
  }

  getCurrentPosition(): number {
    return this.position * SECOND_MS;
  }

  getCurrentBitrate(): number {
    return this.bitrate;
  }

  private applyParameters({ playRate, contentType }: Fields): void {
    // Stored before the return below, as a change may carry a content type without a play rate. An
    // empty one keeps the last.
    this.contentType = textOf(contentType) || this.contentType;
    if (playRate === undefined) return;
    // Only exactly 0 is a pause; 0.5 or -2 counts as resumed.
    this.paused = playRate === 0;
    if (this.paused) this.observer?.notifyPause();
    else this.observer?.notifyResume();
  }
}

/**
 * Several types share one library error: a geoblocked licence gives BPAccessRightError. A type
 * that isn't listed, undefined included, becomes BPUnspecifiedError.
 */
function mapErrorTypeToSmartLibError(type: unknown): CdnError {
  switch (type) {
    case MWErrorType.PlaybackSourceCorrupted:
    case MWErrorType.PlaybackFormatNotSupported:
      return CdnError.BPFormatNotSupportedError;
    case MWErrorType.PlaybackSourceMissing:
    case MWErrorType.PlaybackSourceError:
    case MWErrorType.NetworkNoConnection:
      return CdnError.BPNetworkingError;
    case MWErrorType.PlaybackDecodingError:
      return CdnError.BPDecodingError;
    case MWErrorType.DrmLicenseServerError:
    case MWErrorType.DrmLicenseServerUnavailable:
    case MWErrorType.DrmLicenseServerInvalidSession:
    case MWErrorType.DrmLicenseServerDeviceLimitReached:
    case MWErrorType.DrmLicenseServerEntitlementError:
    case MWErrorType.DrmLicenseServerGeoblocking:
    case MWErrorType.DrmLicenseServerPreconditionFailed:
    case MWErrorType.DrmLicenseServerUnknownContent:
      return CdnError.BPAccessRightError;
    default:
      return CdnError.BPUnspecifiedError;
  }
}
