import type { EventSource } from '../core/EventEmitter';

/** A product or a purchase in the store's own words, which differ from store to store. */
export type StoreRecord = Readonly<Record<string, unknown>>;

export interface ApplicationStoreEvents {
  purchased: [purchase: StoreRecord];
  /** It carries the store's own code: that the viewer has turned back counts as one, too. */
  purchaseFailed: [error: Error];
}

/** The shop that came with the device, where plans are sold under ids of its own. Browsers have none. */
export interface ApplicationStore extends EventSource<ApplicationStoreEvents> {
  initialize(): Promise<void>;
  /** The application has come to the foreground. */
  resume(): Promise<void>;
  terminate(): Promise<void>;
  getProducts(ids: readonly string[]): Promise<StoreRecord[]>;
  /** Opens the store's own dialog. How that ended is told by an event. */
  requestSubscription(plan: { readonly productId: string; readonly offerId?: string }): Promise<void>;
  /** What the store's customer holds, who may be another one than ours. */
  getPurchases(): Promise<StoreRecord[]>;
}
