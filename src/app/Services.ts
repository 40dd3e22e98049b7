import { BackOffice } from '../backoffice/core/BackOffice';
import { CMS } from '../cms/CMS';
import { PlayersManager } from '../playback/PlayersManager';
import { Catalog } from '../services/catalog/Catalog';
import { Customer } from '../services/customer/Customer';
import { Subscriptions } from '../services/Subscriptions';
import { UserAgreement } from '../services/UserAgreement';
import type { ExternalCookiesHandler } from './ExternalCookiesHandler';

/** The services that a teardown replaces, so that nothing of one viewer is left for the next. */
export interface Services {
  readonly bo: BackOffice;
  readonly customer: Customer;
  readonly catalog: Catalog;
  readonly players: PlayersManager;
  readonly cms: CMS;
  readonly userAgreement: UserAgreement;
  readonly subscriptions: Subscriptions;
}

export function createServices(cookies: ExternalCookiesHandler): Services {
  return {
    bo: new BackOffice(cookies),
    customer: new Customer(cookies),
    catalog: new Catalog(),
    players: new PlayersManager(),
    cms: new CMS(),
    userAgreement: new UserAgreement(),
    subscriptions: new Subscriptions(),
  };
}

/** The back office goes last: a player that stops still tells it so. */
export async function uninitializeServices(services: Services): Promise<void> {
  services.catalog.uninitialize();
  services.customer.uninitialize();
  await services.players.uninitialize();
  services.cms.uninitialize();
  services.userAgreement.clear();
  services.subscriptions.uninitialize();
  await services.bo.uninitialize();
}
