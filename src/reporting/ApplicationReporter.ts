import { boProxy } from '../backoffice/core/boProxy';
import { findIdentityId } from '../backoffice/core/deviceIdentifiers';
import type { UIReport } from '../backoffice/core/RootReporter';
import { UIEvent, viewershipReporterId } from '../backoffice/core/RootReporter';
import type { MWError } from '../core/errors';
import { mw } from '../core/mw';
import { deviceInfo } from '../platform/deviceInfo';
import { appVersion } from '../platform/environment';
import type { PackageContent } from './packages/AnalyticsClient';
import { createEventFacts } from './packages/eventFacts';
import { StoredEvents } from './packages/StoredEvents';
import { StoringReporter } from './packages/StoringReporter';
import type { ApplicationPayloadEvent } from './protocol/reports';
import { ApplicationEventType } from './protocol/reports';

type EventDescription = [type: ApplicationEventType, facts?: ApplicationPayloadEvent['data'], profileId?: string];

/** Outlives the reporters, which each sign-in builds anew: an account opens the application once. */
let lastCustomerId = '';

/** Records visits, and what viewers meet in them beside what they watch. */
export class ApplicationReporter extends StoringReporter<ApplicationPayloadEvent> {
  readonly events = new StoredEvents<ApplicationPayloadEvent>('ApplicationReporter-applicationEvents');

  constructor() {
    super('ApplicationReporter');
  }

  pack(appEvents: readonly ApplicationPayloadEvent[]): PackageContent {
    return { appEvents };
  }

  override async handleLoginEvent(): Promise<void> {
    const { isAnonymous, currentProfile } = mw.customer;
    const clientId = isAnonymous ? '' : (findIdentityId() ?? '');
    if (clientId && clientId === lastCustomerId) return;
    lastCustomerId = clientId;
    this.record(ApplicationEventType.OpenApplication, {
      osParameters: findDeviceParameters(),
      uiLanguage: currentProfile?.uiLanguage,
      username: isAnonymous ? undefined : boProxy.sso.getUserDetails().name,
      clientId,
    });
  }

  override handleUIEvent(report: UIReport): void {
    const event = describeEvent(report);
    if (event) this.record(...event);
  }

  /** Leaves out what is not known. */
  private record(...[appEventType, facts = {}, profileId]: EventDescription): void {
    const data = Object.fromEntries(Object.entries(facts).filter(([, value]) => value !== undefined && value !== ''));
    const event = createEventFacts();
    this.events.put({ ...event, profileId: profileId ?? event.profileId, appEventType, data });
  }
}

function describeEvent({ name, payload }: UIReport): EventDescription | undefined {
  switch (name) {
    case UIEvent.StartUpFailed:
      return [ApplicationEventType.OpenApplication, describeFailure(payload.error), ''];
    case UIEvent.LoginFailed:
      // Without a name: it gets here with the next sign-in, which may be another viewer's.
      return [ApplicationEventType.LoginFailed, describeFailure(payload.error), ''];
    case UIEvent.LanguageChange:
      return [ApplicationEventType.LanguageChange, { uiLanguage: payload }];
    case UIEvent.RCUPressed: {
      const isWatching = boProxy.reporter.findCurrentEventData(viewershipReporterId) !== undefined;
      return isWatching ? [ApplicationEventType.RCUPressed, { keyCode: String(payload) }] : undefined;
    }
    case UIEvent.InactivityPopupDisappeared:
      return [ApplicationEventType.InactivityPopupDisappeared];
    case UIEvent.InactivityPopupDismissed:
      return [ApplicationEventType.InactivityPopupDismissed];
    case UIEvent.InactivityPopupAppeared:
      return [ApplicationEventType.InactivityPopupAppeared];
    default:
      return undefined;
  }
}

function describeFailure({ type }: MWError): ApplicationPayloadEvent['data'] {
  const { uiLanguage } = mw.language;
  return { appVersion, errorCode: type, osParameters: findDeviceParameters(), uiLanguage };
}

function findDeviceParameters(): Readonly<Record<string, string>> | undefined {
  return mw.configuration.isDeviceCapabilitesReportingEnabled ? deviceInfo.getExtendedParameters() : undefined;
}
