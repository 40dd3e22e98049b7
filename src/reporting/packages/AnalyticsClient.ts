import type { BOEvents } from '../../backoffice/core/backOfficeEvents';
import { BOEvent } from '../../backoffice/core/backOfficeEvents';
import { findDeviceId } from '../../backoffice/core/deviceIdentifiers';
import { HttpStatus } from '../../backoffice/core/http/httpVocabulary';
import { withBody } from '../../backoffice/core/http/JsonRequest';
import { JsonRequester } from '../../backoffice/core/http/JsonRequester';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { fieldsOf, textOf } from '../../core/lenient';
import { mw } from '../../core/mw';
import { getRandomString } from '../../core/random';
import { MINUTE_MS } from '../../core/time';
import { deviceInfo } from '../../platform/deviceInfo';
import { appVersion } from '../../platform/environment';
import type { HttpResponse } from '../../platform/http';
import type { AnalyticsPackage } from '../protocol/reports';
import { ANALYTICS_PROTOCOL_VERSION } from '../protocol/reports';
import { reportNowMs } from '../reportClock';
import { getReportingUrl } from './reportingUrl';

const PACKAGE_ID_LENGTH = 12;

/** The lists of a package. One without events is left out. */
export type PackageContent = Omit<AnalyticsPackage, 'packageHeader'>;

/** Sends packages to the address that the settings name, with the viewer's token or, for a guest, without any. */
export class AnalyticsClient extends EventEmitter<{ unauthorized: [error: MWError] }> {
  private readonly requester: JsonRequester;

  constructor(readonly isGuest: boolean) {
    super();
    const url = getReportingUrl(isGuest);
    this.requester = new JsonRequester(isGuest ? { url } : { url, adapter: this.createSession() });
  }

  get periodMs(): number {
    return mw.configuration.reportingPeriod * MINUTE_MS;
  }

  get eventsLimit(): number {
    return mw.configuration.reportingEventsLimit;
  }

  /**
   * One attempt, beside those that a refused token needs. Whoever sends knows better what to send next time, and that
   * `HttpBadRequest` will not change.
   */
  async send(content: PackageContent, timeout?: number): Promise<void> {
    const { appEvents, viewershipEvent, feedback } = content;
    if (!appEvents && !viewershipEvent && !feedback) return;
    const request = { method: 'POST', timeout, doNotRepeat: true, secret: true, onInvalidResponse } as const;
    await this.requester.sendRequest(withBody(request, { packageHeader: createHeader(), ...content }));
  }

  /** A collector that is down is no outage of the back office, and nothing to ask the viewer about. */
  private createSession(): EventEmitter<BOEvents> {
    const session = new EventEmitter<BOEvents>();
    session.on(BOEvent.BOUnauthorized, (error) => this.notify('unauthorized', error));
    session.on(BOEvent.BOUserActionRequired, ({ reject }) => reject());
    return session;
  }
}

function onInvalidResponse({ status }: HttpResponse, json: unknown): void {
  if (status !== HttpStatus.BadRequest) return;
  throw new MWError(MWErrorType.HttpBadRequest, textOf(fieldsOf(json).message));
}

function createHeader(): AnalyticsPackage['packageHeader'] {
  return {
    packageId: getRandomString(PACKAGE_ID_LENGTH),
    packageTimestamp: reportNowMs(),
    timezone: new Intl.DateTimeFormat().resolvedOptions().timeZone,
    appVersion,
    deviceType: deviceInfo.deviceType,
    deviceId: findDeviceId() ?? '',
    protocolVersion: ANALYTICS_PROTOCOL_VERSION,
  };
}
