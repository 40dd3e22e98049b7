import { SECOND_MS } from '../../../../core/time';
import { readRecord } from '../../../../core/wire';

export const defaultPollingIntervalMs = 5 * SECOND_MS;

/** A code that this device shows, for the viewer to approve on another one. */
export class QRCodeToken {
  readonly userCode: string;
  /** What the device polls with. It is never shown. */
  readonly deviceCode: string;
  /** In milliseconds since the epoch. */
  readonly expiration: number;
  /** In milliseconds. */
  pollingInterval: number;
  readonly verificationUri: string;
  /** With the code filled in: the content of the QR code. Empty where the service offers none. */
  readonly completeVerificationUri: string;

  /** The back office and the OpenID provider both answer in the form of RFC 8628. */
  constructor(json: unknown, nowMs: number) {
    const wire = readRecord(json, 'deviceCode');
    const intervalS = wire.optionalNumber('interval') ?? 0;
    this.userCode = wire.text('user_code');
    this.deviceCode = wire.text('device_code');
    this.expiration = nowMs + wire.number('expires_in') * SECOND_MS;
    this.pollingInterval = intervalS > 0 ? intervalS * SECOND_MS : defaultPollingIntervalMs;
    this.verificationUri = wire.text('verification_uri');
    this.completeVerificationUri = wire.optionalText('verification_uri_complete') ?? '';
  }

  get expired(): boolean {
    return this.expiration < Date.now();
  }

  increasePollingInterval(ms: number): void {
    this.pollingInterval += ms;
  }
}
