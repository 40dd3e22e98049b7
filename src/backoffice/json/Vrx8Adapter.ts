import { Vrx8CatalogAdapter } from './Vrx8CatalogAdapter';

/** The JSON back office of an operator that also sells. Its purchases and subscriptions are not supported. */
export class Vrx8Adapter extends Vrx8CatalogAdapter {}
