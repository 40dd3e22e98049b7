import { isErrorOfType, MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { startTimer } from '../../../../core/timers';
import { isAnswerLost } from '../../http/RetryManager';
import type { Credentials } from '../credentials';
import { isQrCodeCredentials } from '../credentials';
import { KelvoraSSOAdapter } from '../KelvoraSSOAdapter';
import { beforeRetry, isAuthorizationPending } from '../openid/OpenIdRequester';
import type { OpenIdConfiguration, SSOToken } from '../openid/openIdTypes';
import { OpenIdGrantType } from '../openid/openIdTypes';
import { SSOEvent } from '../ssoEvents';
import { sendToBackOffice, Vrx8SSOTokenMapper } from '../vrx8SignIn';
import { getDeviceToken, getSSOTokenFromDeviceCode } from './deviceCodeRequests';
import { defaultPollingIntervalMs, QRCodeToken } from './QRCodeToken';
import { Stopper } from './Stopper';

const TAG = 'QRCodeKelvoraSSOAdapter';

/** A poll is sent once: the next poll is its retry, and must keep the interval. */
export const pollingRetryParams = { isRetryNeeded: () => false };

/** Signs in by a code of the back office that the viewer approves on another device, or by name and password. */
export class QRCodeKelvoraSSOAdapter extends KelvoraSSOAdapter {
  private qrCodeToken: QRCodeToken | undefined;
  private qrCodeRequest: Promise<QRCodeToken> | undefined;
  private stopExpirationTimer: (() => void) | undefined;
  /** From the call to sign in until the token has come. What follows then is short, and can't be stopped. */
  private pendingLogin: { readonly stopper: Stopper; readonly outcome: Promise<string> } | undefined;

  /** Callers share one fetch, also one that fails, so that no screen shows another code than the one polled. */
  override async getQRCodeToken(): Promise<QRCodeToken> {
    if (this.qrCodeToken && !this.qrCodeToken.expired) return this.qrCodeToken;
    this.qrCodeRequest ??= this.getQRCodeTokenImpl()
      .then((code) => this.holdQRCode(code))
      .finally(() => {
        this.qrCodeRequest = undefined;
      });
    return this.qrCodeRequest;
  }

  override isLoginPending(): boolean {
    return this.pendingLogin !== undefined;
  }

  /** Does not wait for a poll that is under way: whatever that brings is discarded. */
  override async stopLoginProcess(): Promise<void> {
    Log.info(TAG, 'stopLoginProcess');
    this.dropQRCode();
    if (!this.pendingLogin) return;
    this.pendingLogin.stopper.stop(new MWError(MWErrorType.SSOLoginQRCodeCanceled, 'QR code canceled by user'));
    await Promise.allSettled([this.pendingLogin.outcome]);
  }

  override async logout(): Promise<void> {
    await this.stopLoginProcess();
    await super.logout();
  }

  /** An adapter that has been replaced must not poll on, and store a sign-in of which nobody hears. */
  override clear(): void {
    void this.stopLoginProcess();
    super.clear();
  }

  /** Outside the shared token request, which a wait of many minutes would hold up. */
  protected override requestToken(credentials?: Credentials): Promise<string> {
    if (!isQrCodeCredentials(credentials)) return super.requestToken(credentials);
    if (!this.pendingLogin) {
      const stopper = new Stopper();
      const login = this.loginImpl(credentials, (configuration) =>
        this.getSSOTokenFromDeviceCode(configuration, stopper),
      );
      this.pendingLogin = { stopper, outcome: stopper.guard(login).finally(() => this.endPendingLogin(stopper)) };
    }
    return this.pendingLogin.outcome;
  }

  protected async getQRCodeTokenImpl(): Promise<QRCodeToken> {
    const { qrCodeClientId, qrCodeScope } = mw.configuration;
    return new QRCodeToken(await sendToBackOffice(getDeviceToken(qrCodeClientId, qrCodeScope)), Date.now());
  }

  protected async pollSSOTokenFromDeviceCode(_: OpenIdConfiguration, { deviceCode }: QRCodeToken): Promise<SSOToken> {
    const { qrCodeClientId } = mw.configuration;
    const request = getSSOTokenFromDeviceCode(qrCodeClientId, deviceCode, OpenIdGrantType.DeviceCode);
    const json = await sendToBackOffice({ ...request, retryParams: pollingRetryParams });
    return Vrx8SSOTokenMapper.fromResponse(json, Date.now());
  }

  private async getSSOTokenFromDeviceCode(configuration: OpenIdConfiguration, stopper: Stopper): Promise<SSOToken> {
    Log.info(TAG, 'getSSOTokenFromDeviceCode: Polling SSOToken started');
    try {
      return this.generateToken(await this.pollUntilAnswered(configuration, stopper));
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.SSOLoginQRCodeCanceled)) throw this.mapTokenErrors(error);
      Log.info(TAG, 'getSSOTokenFromDeviceCode: awaitRetryPeriod canceled');
      throw error;
    } finally {
      Log.info(TAG, 'getSSOTokenFromDeviceCode: Polling SSOToken stopped');
      this.endPendingLogin(stopper);
    }
  }

  private async pollUntilAnswered(configuration: OpenIdConfiguration, stopper: Stopper): Promise<SSOToken> {
    for (;;) {
      await stopper.wait(this.qrCodeToken?.pollingInterval ?? defaultPollingIntervalMs);
      const code = this.qrCodeToken;
      if (!code || code.expired) {
        // The timer stands still while a device sleeps, so it may not have told the screen yet.
        this.onQrCodeExpired();
        throw new MWError(MWErrorType.SSOLoginQRCodeExpired, 'QR code expired before run');
      }
      try {
        return await stopper.guard(this.pollSSOTokenFromDeviceCode(configuration, code));
      } catch (error) {
        if (isErrorOfType(error, MWErrorType.SSOAuthorizationPollingNeedsSlowDown)) {
          code.increasePollingInterval(defaultPollingIntervalMs);
        }
        if (isErrorOfType(error, MWErrorType.SSOLoginQRCodeExpired, MWErrorType.SSOUnauthorized)) {
          this.onQrCodeExpired();
        }
        if (isAnswerLost(error)) beforeRetry(error);
        else if (!isAuthorizationPending(error)) throw error;
      }
    }
  }

  /** A code serves one attempt. One that was stopped ends late, and must then leave its successor alone. */
  private endPendingLogin(stopper: Stopper): void {
    if (this.pendingLogin?.stopper !== stopper) return;
    this.pendingLogin = undefined;
    this.dropQRCode();
  }

  private holdQRCode(code: QRCodeToken): QRCodeToken {
    this.dropQRCode();
    Log.info(TAG, 'startExpirationTimer: Token will expire in:', new Date(code.expiration));
    this.qrCodeToken = code;
    this.stopExpirationTimer = startTimer(code.expiration - Date.now(), () => this.onQrCodeExpired());
    return code;
  }

  private dropQRCode(): void {
    this.stopExpirationTimer?.();
    this.qrCodeToken = undefined;
  }

  private onQrCodeExpired(): void {
    if (!this.qrCodeToken) return;
    Log.info(TAG, 'onQrCodeExpired');
    this.dropQRCode();
    this.notify(SSOEvent.SSOQrCodeExpired);
  }
}
