import { EventEmitter } from '../../core/EventEmitter';
import type { ApplicationStore, ApplicationStoreEvents, StoreRecord } from '../applicationStore';
import { IAPError, IAPErrorCode } from '../applicationStore';

/** How often a plan is paid, and how much in cents, as in "corandel.202.p1m.1299". */
const TERMS = /\.(p\w+)\.(\d+)$/;

/**
 * Sells whatever has such an id, takes no money, and forgets everything with the page. The first year of a yearly plan
 * costs half.
 */
export class ScriptedApplicationStore extends EventEmitter<ApplicationStoreEvents> implements ApplicationStore {
  private readonly purchases: StoreRecord[] = [];

  /** Its customer has that plan already. */
  constructor(
    boughtId?: string,
    private readonly ask = (question: string) => confirm(question),
  ) {
    super();
    if (boughtId && TERMS.test(boughtId)) this.purchases.push(purchaseOf(boughtId));
  }

  async initialize(): Promise<void> {}
  async resume(): Promise<void> {}
  async terminate(): Promise<void> {}

  async getProducts(ids: readonly string[]): Promise<StoreRecord[]> {
    return ids.flatMap((productId) => {
      const [, period = '', cents] = TERMS.exec(productId) ?? [];
      if (!cents) return [];
      const phaseAt = (price: number, recurrenceMode: number) => ({
        recurrenceMode,
        priceAmountMicros: `${price}0000`,
        priceCurrencyCode: 'EUR',
        billingPeriod: period.toUpperCase(),
      });
      const firstPhases = period === 'p1y' ? [phaseAt(Math.round(Number(cents) / 2), 2)] : [];
      const pricingPhaseList = [...firstPhases, phaseAt(Number(cents), 1)];
      const offer = { offerToken: `${productId}.offer`, pricingPhases: { pricingPhaseList } };
      return [{ platform: 'android', productId, subscriptionOfferDetails: [offer] }];
    });
  }

  async requestSubscription({ productId }: { readonly productId: string }): Promise<void> {
    if (this.purchases.some((purchase) => purchase.productId === productId)) {
      return this.notify('purchaseFailed', new IAPError(IAPErrorCode.AlreadyOwned));
    }
    if (!this.ask(`This store only pretends. Buy ${productId}?`)) {
      return this.notify('purchaseFailed', new IAPError(IAPErrorCode.UserCancelled));
    }
    const purchase = purchaseOf(productId);
    this.purchases.unshift(purchase);
    this.notify('purchased', purchase);
  }

  async getPurchases(): Promise<StoreRecord[]> {
    return [...this.purchases];
  }
}

/** The local operator takes such a token's word for what was bought. */
function purchaseOf(productId: string): StoreRecord {
  const transactionDate = Date.now();
  return { productId, purchaseToken: `${productId}/${transactionDate}`, transactionDate };
}
