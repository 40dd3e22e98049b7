import type { BaseConfig } from '../../app/config/layers';
import { RedirectedSSO } from '../../backoffice/core/sso/RedirectedSSO';
import { mw } from '../../core/mw';
import { MWEvent } from '../../core/mwEvents';
import { queued } from '../../core/queued';
import type { WireRecord } from '../../core/wire';
import { changeLanguage } from '../../i18n/uiLanguage';

let viewer = '';

/**
 * Starts the middleware with what a sender tells of itself. For the same session of the same viewer it runs on, and
 * without a sender it ends.
 */
export const becomeViewer = queued(async (sender?: WireRecord): Promise<void> => {
  const { media: _, ...session } = sender?.fields ?? {};
  const wanted = JSON.stringify(session);
  if (wanted === viewer) return;
  viewer = '';
  await mw.uninitialize();
  if (!sender) return;
  await initialize(sender);
  await signIn();
  await changeLanguage({ to: mw.language.uiLanguage });
  viewer = wanted;
});

async function initialize(sender: WireRecord): Promise<void> {
  const config = sender.record('ZVFFConfig');
  const session = sender.record('SSOConfig');
  const customer = sender.record('customer');
  RedirectedSSO.setInstance({
    boUrl: sender.record('BOConfig').text('BOURL'),
    boToken: session.text('BOToken'),
    countryCode: session.optionalText('countryCode'),
    ssoId: customer.text('ssoId'),
  });
  await mw.initializeCastReceiver(
    {
      isChromeCast: true,
      isAnonymous: customer.optionalFlag('isAnonymous'),
      customerId: customer.text('id'),
      deviceId: customer.text('deviceId'),
      profileId: customer.text('profileId'),
      mainProfileId: customer.text('mainProfileId'),
      simSubRegionId: customer.text('simSubRegionId'),
    },
    { Profile: config.text('profile'), BackOffice: config.text('backoffice') },
    config.record('zvfd').fields as BaseConfig,
  );
}

async function signIn(): Promise<void> {
  const start = new Promise<void>((resolve, reject) => {
    mw.once(MWEvent.Initialized, resolve);
    mw.once(MWEvent.InitializationFailed, reject);
  });
  await Promise.all([start, mw.bo.loginChromeCastReceiver()]);
}
