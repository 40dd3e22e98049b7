import type { EventSource } from '../core/EventEmitter';

/** A product or a purchase in the store's own words, which differ from store to store. */
export type StoreRecord = Readonly<Record<string, unknown>>;

export enum IAPErrorCode {
  AlreadyOwned = 'AlreadyOwned',
  DeveloperError = 'DeveloperError',
  ItemUnavailable = 'ItemUnavailable',
  NetworkError = 'NetworkError',
  RemoteError = 'RemoteError',
  ServiceError = 'ServiceError',
  Unknown = 'Unknown',
  /** The customer has turned back. */
  UserCancelled = 'UserCancelled',
}

/** Why the store has sold nothing. */
export class IAPError extends Error {
  constructor(
    /** An `IAPErrorCode`, or a newer one. */
    readonly errorCode: string,
    message = `The application store answers ${errorCode}`,
  ) {
    super(message);
  }
}

export interface ApplicationStoreEvents {
  purchased: [purchase: StoreRecord];
  purchaseFailed: [error: IAPError];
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
