import type { KvoConfiguration } from '../../backoffice/core/adapter/LifecycleOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { findDeviceId } from '../../backoffice/core/deviceIdentifiers';
import { httpFetch } from '../../backoffice/core/http/httpFetch';
import { HttpMethods, HttpStatus, RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { getTimezoneOffsetInHours } from '../../core/dates';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { getBaseUrl } from '../../core/url';
import { deviceInfo } from '../../platform/deviceInfo';
import { appVersion } from '../../platform/environment';
import type { KvoCommonFields, KvoEvent, KvoReport } from './kvoProtocol';
import { KVO_CONTENT_TYPE } from './kvoProtocol';

/** As the device keeps it. */
export type DatedKvoReport = KvoReport & Pick<KvoCommonFields, 'datetime'>;

export interface KvoContent {
  readonly events?: readonly DatedKvoReport[];
}

/** Counts the events of all packages of a run, also of those that were not taken. */
let sequenceNumber = 0;

/** Sends as the back office says at the time. */
export class KvoClient extends EventEmitter<{ unauthorized: [error: MWError] }> {
  private configuration?: KvoConfiguration;

  /** Events are kept until it is known that nobody wants them. */
  get isEnabled(): boolean {
    return this.configuration?.enabled !== false;
  }

  get periodMs(): number {
    const { configuration } = this;
    return configuration?.enabled ? configuration.maxPeriod * SECOND_MS : mw.configuration.reportingPeriod * MINUTE_MS;
  }

  get eventsLimit(): number {
    return this.configuration?.maxBatch || Number.POSITIVE_INFINITY;
  }

  async send({ events }: KvoContent, timeout = mw.configuration.httpRequestTimeout): Promise<void> {
    await waitAtMost(timeout, this.configure());
    const { configuration } = this;
    if (!events) return;
    if (!configuration) throw new MWError(MWErrorType.NotConfigured, 'Nobody has said where Kvo is');
    if (!configuration.enabled) return;
    const headers = {
      [RequestHeadersKeys.ContentType]: KVO_CONTENT_TYPE,
      [RequestHeadersKeys.XMagicID]: configuration.magicID,
    };
    const request = { method: HttpMethods.POST, headers, body: JSON.stringify(pack(events, configuration)) };
    const { status } = await httpFetch(`${getBaseUrl(configuration.url)}/kvo`, request, { secret: true, timeout });
    if (status === HttpStatus.Ok) return;
    const isRefused = status === HttpStatus.BadRequest;
    throw new MWError(
      isRefused ? MWErrorType.HttpBadRequest : MWErrorType.NetworkRequestFailed,
      `Kvo answers ${status}`,
    );
  }

  /** The adapter knows it until it expires, so this rarely takes a request. */
  private async configure(): Promise<void> {
    try {
      this.configuration = await boProxy.bo.getKvoConfiguration();
    } catch (error) {
      Log.error('KvoClient', 'The configuration stays as it was', error);
    }
  }
}

function pack(events: readonly DatedKvoReport[], { version: kvoVersion, opName }: KvoConfiguration): KvoEvent[] {
  const common = {
    kvoVersion,
    version: appVersion,
    deviceID: findDeviceId() ?? '',
    opName,
    devMan: deviceInfo.getManufacturer(),
    devModel: deviceInfo.getModel(),
    devOSType: deviceInfo.getSystemName(),
    devOSVer: deviceInfo.getSystemVersion(),
    timezone: String(getTimezoneOffsetInHours()),
  };
  return events.map(({ eventType, datetime, ...report }) => ({
    common: { ...common, seqNum: ++sequenceNumber, eventType, datetime },
    ...report,
  }));
}
