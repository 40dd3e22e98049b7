/*
 * Builds the set of services that the application works with, and takes it down again. The
 * services are constructed together, and two of them are handed on while this happens: one
 * `Customer` also goes to the back office, and the configuration supplies an option of the
 * players. The teardown walks the properties of that same object, so their order in the literal
 * decides the order of ending. Dropping the listeners is a separate, lighter step that ends no
 * service.
 */
import { BackOffice } from '../backoffice/core/BackOffice';
import { locationService } from '../backoffice/core/location/locationService';
import { CMS } from '../cms/CMS';
import { EventEmitter } from '../core/EventEmitter';
import type { WakeupDetector } from '../platform/WakeupDetector';
import { zorvanAppState } from '../platform/zorvanAppState';
import { PlayersManager } from '../playback/PlayersManager';
import { AdService } from '../services/ads/adServices';
import { EAS } from '../services/alerts/EAS';
import { Catalog } from '../services/catalog/Catalog';
import { Customer } from '../services/customer/Customer';
import { DownloadManager } from '../services/downloads/DownloadManager';
import { InactivityMonitor } from '../services/inactivity/InactivityMonitor';
import { liveEventStatusUpdater } from '../services/liveEvents/liveEventStatusUpdater';
import type { PaymentModule } from '../services/payment/PaymentModule';
import { UnauthenticatedPaymentModule } from '../services/payment/UnauthenticatedPaymentModule';
import { PVR } from '../services/pvr/PVR';
import { Subscriptions } from '../services/subscriptions/Subscriptions';
import { System } from '../services/system/System';
import { UserAgreement } from '../services/UserAgreement';
import { navigationRouteMap } from '../shell/navigation/navigationRouteMap';
import { nativeActionEmitter } from '../ui/kit/input/nativeActionEmitter';
import { Configuration } from './config/Configuration';
import type { ExternalCookiesHandler } from './ExternalCookiesHandler';

/** The services that a teardown replaces, so that nothing of one viewer is left for the next. */
export interface Services {
  /** Each back-office adapter brings its own. */
  configuration: Configuration;
  /** A sign-in replaces it by the account's. */
  payment: PaymentModule;
  readonly adService: AdService;
  readonly bo: BackOffice;
  readonly customer: Customer;
  readonly catalog: Catalog;
  readonly pvr: PVR;
  readonly eas: EAS;
  readonly players: PlayersManager;
  readonly cms: CMS;
  readonly system: System;
  readonly userAgreement: UserAgreement;
  readonly downloadManager: DownloadManager;
  readonly subscriptions: Subscriptions;
  readonly inactivityMonitor: InactivityMonitor;
}

/** A sign-out ends them in this order. */
export function createServices(cookies: ExternalCookiesHandler, wakeupDetector: WakeupDetector): Services {
  // Made ahead of the literal because the players' option is read from it at construction.
  // Replacing `configuration` in the set later does not alter the option passed here.
  const configuration = new Configuration();
  // The set and the back office must share this one instance, or a sign-in would work on a
  // different customer than the rest of the application.
  const customer = new Customer(cookies);
  return {
    catalog: new Catalog(),
    customer,
    pvr: new PVR(),
    configuration,
    players: new PlayersManager({ pictureInPictureEnabled: configuration.pictureInPictureEnabled }),
    cms: new CMS(),
    system: new System({ nativeActionEmitter, navigationRouteMap }),
    userAgreement: new UserAgreement(),
    downloadManager: new DownloadManager(),
    subscriptions: new Subscriptions(),
    inactivityMonitor: new InactivityMonitor(zorvanAppState, wakeupDetector),
    eas: new EAS(),
    adService: new AdService(),
    payment: new UnauthenticatedPaymentModule(),
    bo: new BackOffice(cookies, customer),
  };
}

/** Also those with nothing to end. The back office goes last: a player that stops still tells it so. */
export async function uninitializeServices({ bo, ...others }: Services): Promise<void> {
  // A module-wide object outside the set, so the loop below would not reach it.
  liveEventStatusUpdater.uninitialize();
  // One at a time, in the order in which the properties were created. Assigning a new `payment`
  // keeps its old place. A rejection ends the sequence and goes to the caller.
  for (const service of Object.values(others)) await service.uninitialize();
  locationService.uninitialize();
  await bo.uninitialize();
}

/** The services keep their data. */
export function dropListenersOfServices(services: Services): void {
  // Not every member has to be an emitter, hence the check.
  for (const service of Object.values(services)) if (service instanceof EventEmitter) service.clear();
}
