import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { BackOfficeAdapter } from './BackOfficeAdapter';
import { BOType } from './BOType';

export class BOFactory {
  /** Loads the code of the configured kind of back office only. */
  static async createBOAdapter(isAnonymous: boolean): Promise<BackOfficeAdapter> {
    const { BOType: configured, BOURL } = mw.configuration.environment;
    const isKnown = Object.values<unknown>(BOType).includes(configured);
    // The oldest operators name an address alone.
    const boType = !isKnown && BOURL ? BOType.Vrx7 : configured;
    Log.debug('BOFactory', 'createBOAdapter', { boType, isAnonymous });
    // A settings service in trouble may answer with nothing, which is no reason to give up.
    if (!boType) throw new MWError(MWErrorType.BOUnavailableError, 'The settings name no back office');
    switch (boType) {
      case BOType.Vrx8:
        if (isAnonymous) return new (await import('../json/guest/AnonymousVrx8Adapter')).AnonymousVrx8Adapter();
        return new (await import('../json/Vrx8Adapter')).Vrx8Adapter();
      case BOType.Vrx8CatalogOnly:
        if (isAnonymous) throw notSupported('A guest of this back office');
        return new (await import('../json/Vrx8CatalogAdapter')).Vrx8CatalogAdapter();
      case BOType.Vrx7:
        // It knows no viewers without an account.
        if (isAnonymous) throw notSupported('A guest of this back office');
        return new (await import('../xml/QuorinAdapter')).QuorinAdapter();
      case BOType.Pellagon:
        if (isAnonymous) throw notSupported('A guest of this back office');
        return new (await import('../pellagon/PellagonAdapter')).PellagonAdapter();
      default:
        throw notSupported(`The back-office type ${boType}`);
    }
  }
}
