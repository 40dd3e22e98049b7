import { bindAdapterContext } from '../backoffice/core/AdapterContext';
import { boProxy } from '../backoffice/core/boProxy';
import { SSOLocationEvent } from '../backoffice/core/location/locationEvents';
import { locationService } from '../backoffice/core/location/locationService';
import { getUserDomain } from '../backoffice/core/session';
import { bindMiddleware, mw } from '../core/mw';
import { broadcastNowMs } from '../core/serverClock';
import { bindModelContext } from '../model/ModelContext';
import { PlatformTrackSelector } from '../playback/PlatformTrackSelector';
import { ReportersBuilder } from '../reporting/ReportersBuilder';
import { MW } from './MW';

/** Builds the middleware and makes it known: to the services as `mw`, to records and adapters as their context. */
export function createMiddleware(): void {
  boProxy.reportersBuilder = new ReportersBuilder(async () => (await import('../reporting/reporters')).createReporters);
  bindMiddleware(new MW());
  bindModelContext({
    get currentProfile() {
      return mw.customer.currentProfile ?? undefined;
    },
    get isAnonymous() {
      return mw.customer.isAnonymous;
    },
    get configuration() {
      return mw.configuration;
    },
    get catalog() {
      return mw.catalog;
    },
    get pvr() {
      return mw.pvr;
    },
    get payment() {
      return mw.payment;
    },
    get liveEventStatusUpdater() {
      return mw.liveEventStatusUpdater;
    },
    location: {
      getUserDomain,
      onCountryCodeChanged: (listener) => locationService.on(SSOLocationEvent.CountryCodeChanged, listener),
    },
    selectSupportedStream: PlatformTrackSelector.selectSupportedStream,
    nowMs: broadcastNowMs,
  });
  bindAdapterContext({
    get settings() {
      return mw.configuration;
    },
    get language() {
      return mw.language.uiLanguage;
    },
    viewer: {
      get profileId() {
        return mw.customer.currentProfile?.id;
      },
      get profileName() {
        return mw.customer.currentProfile?.name ?? '';
      },
      get mainProfileId() {
        return mw.customer.mainProfile?.id;
      },
      get isGuest() {
        return mw.customer.isAnonymous;
      },
      get deviceId() {
        return mw.customer.currentDevice?.id;
      },
      get showsAdultContent() {
        const profile = mw.customer.currentProfile;
        return Boolean(profile && (!profile.isPCEnabled || profile.showAdultContent));
      },
    },
    get lineUp() {
      return mw.catalog;
    },
    payment: { waitForMethods: () => mw.payment.waitForMethodsIfSelling() },
  });
}
