import { boProxy } from '../backoffice/core/boProxy';
import { findIdentityId } from '../backoffice/core/deviceIdentifiers';
import type { UIReport } from '../backoffice/core/RootReporter';
import { UIEvent, viewershipReporterId } from '../backoffice/core/RootReporter';
import type { ApplicationPayloadEvent } from '../backoffice/transport/protocol/reports';
import { ApplicationEventType } from '../backoffice/transport/protocol/reports';
import type { MWError } from '../core/errors';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { deviceInfo } from '../platform/deviceInfo';
import { appVersion } from '../platform/environment';
import { platformServices } from '../platform/platformServices';
import type { Runs } from '../platform/runs';
import type { PackageContent } from './packages/AnalyticsClient';
import { createEventFacts } from './packages/eventFacts';
import { StoredEvents } from './packages/StoredEvents';
import { StoringReporter } from './packages/StoringReporter';

interface StoredApplicationEvent extends ApplicationPayloadEvent {
  /** The run that recorded it. */
  readonly runId: string;
}

type EventDescription = [type: ApplicationEventType, facts?: ApplicationPayloadEvent['data'], profileId?: string];

/** Outlives the reporters, which each sign-in builds anew: an account opens the application once. */
let lastCustomerId = '';

/** Records visits, and what viewers meet in them beside what they watch. */
export class ApplicationReporter extends StoringReporter<StoredApplicationEvent> {
  protected readonly events = new StoredEvents<StoredApplicationEvent>('ApplicationReporter-applicationEvents');
  private runs?: Runs;

  constructor() {
    super('ApplicationReporter');
  }

  override async initialize(): Promise<void> {
    this.runs = await platformServices.loadRuns?.();
  }

  /** Its own, and those that ended runs have left. Other pages send theirs, or they would go out twice. */
  async fetchEvents(): Promise<readonly StoredApplicationEvent[]> {
    const { runId } = this;
    const living = (await this.runs?.fetchLiving()) ?? new Set([runId]);
    const isLeft = (event: StoredApplicationEvent) => !living.has(event.runId);
    if ((await this.events.fetchAll()).some(isLeft)) {
      await this.events.change((all) => all.map((event) => (isLeft(event) ? { ...event, runId } : event)));
    }
    return (await this.events.fetchAll()).filter((event) => event.runId === runId);
  }

  pack(events: readonly StoredApplicationEvent[]): PackageContent {
    return { appEvents: events.map(({ runId: _runId, ...event }) => event) };
  }

  override async handleLoginEvent(): Promise<void> {
    const { isAnonymous, currentProfile } = mw.customer;
    const clientId = isAnonymous ? '' : (findIdentityId() ?? '');
    if (clientId && clientId === lastCustomerId) return;
    lastCustomerId = clientId;
    await this.record(ApplicationEventType.OpenApplication, {
      osParameters: findDeviceParameters(),
      uiLanguage: currentProfile?.uiLanguage,
      username: isAnonymous ? undefined : boProxy.sso.getUserDetails().name,
      clientId,
    });
  }

  override handleUIEvent(report: UIReport): void {
    const event = describeEvent(report);
    if (event) this.record(...event).catch((error) => Log.error(this.reporterId, 'An event is lost', error));
  }

  private get runId(): string {
    return this.runs?.id ?? '';
  }

  /** Leaves out what is not known. */
  private record(...[appEventType, facts = {}, profileId]: EventDescription): Promise<void> {
    const data = Object.fromEntries(Object.entries(facts).filter(([, value]) => value !== undefined && value !== ''));
    const event = createEventFacts();
    return this.store({ ...event, profileId: profileId ?? event.profileId, appEventType, data, runId: this.runId });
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
