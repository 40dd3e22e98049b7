import { Vrx8AccessStatus, Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Channel } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import type { PaymentMethodName } from '../deployment';
import type { Household } from '../household/Household';
import { findMatchProduct, matchProduct } from './matches';
import type { Order } from './Order';
import { PLANS } from './plans';
import type { Product } from './products';
import { PRODUCTS, pastProducts } from './products';

/** What a customer has of something that is for sale. */
export interface Right {
  readonly order: Order;
  readonly product: Product;
  readonly fromMs: number;
  /** Infinite for what was bought for good. */
  readonly untilMs: number;
}

/** What the operator sells, and what each customer has of it. */
export class Shop {
  /** Of the application store, and whose they are. */
  readonly storePurchases = new Map<string, Household>();
  private readonly products: ReadonlyMap<number, Product>;

  constructor(
    private readonly catalogue: Catalogue,
    readonly paymentMethods: readonly PaymentMethodName[],
  ) {
    const products = this.isOpen ? [...PRODUCTS, ...PLANS, ...pastProducts(catalogue.library.films)] : [];
    this.products = new Map(products.map((product) => [product.id, product]));
  }

  get isOpen(): boolean {
    return this.paymentMethods.length > 0;
  }

  /** In which customers pay unless they choose another. */
  get mainPaymentMethod(): string {
    return this.paymentMethods[0] ?? 'voucher';
  }

  /** Under which the application store sells a plan. It tells how often what is paid. */
  findStoreId({ id, plan, prices: [price] }: Product): string | undefined {
    if (!plan || !price?.amount) return undefined;
    return `corandel.${id}.${plan.billingPeriod.toLowerCase()}.${Math.round(price.amount * 100)}`;
  }

  findProduct(id: number): Product | undefined {
    return this.products.get(id) ?? (this.isOpen ? findMatchProduct(this.catalogue, id) : undefined);
  }

  getWithdrawnProducts(): Product[] {
    return [...this.products.values()].filter(({ isWithdrawn }) => isWithdrawn);
  }

  get sellsOnTheBill(): boolean {
    return this.paymentMethods.includes('billing');
  }

  isPayPerView(channel: Channel): boolean {
    return this.isOpen && channel.isPayPerView === true;
  }

  /** Nothing for what is free. */
  getOffers(assetId: string): Product[] {
    const asset = this.catalogue.find(assetId);
    if (asset?.type === Vrx8AssetType.EpgEvent && this.isPayPerView(asset.channel)) return [matchProduct(asset)];
    return this.getProducts().filter(({ assetIds }) => assetIds.includes(assetId));
  }

  /** Those that can be bought, but for the matches. */
  getProducts(): Product[] {
    return [...this.products.values()].filter(({ isWithdrawn }) => !isWithdrawn);
  }

  getAccess(household: Household, assetId: string, nowMs: number): { status: Vrx8AccessStatus; untilMs?: number } {
    const ends = this.getRights(household, nowMs)
      .filter(({ product }) => product.assetIds.includes(assetId))
      .map(({ untilMs }) => untilMs);
    if (ends.length > 0) {
      const untilMs = Math.max(...ends);
      return { status: Vrx8AccessStatus.Available, untilMs: Number.isFinite(untilMs) ? untilMs : undefined };
    }
    const isComing = household.orders.some(
      (order) => order.fields.product.assetIds.includes(assetId) && order.isBeingSettled(nowMs),
    );
    return { status: isComing ? Vrx8AccessStatus.Purchasing : Vrx8AccessStatus.Unavailable };
  }

  /** That by which a household has something now. */
  findOrder(household: Household, { id }: Product, nowMs: number): Order | undefined {
    return this.getRights(household, nowMs).find(({ product }) => product.id === id)?.order;
  }

  /** The newest first. */
  getRights({ orders }: Household, nowMs: number): Right[] {
    return orders
      .filter((order) => order.getState(nowMs) === 'DELIVERED')
      .map((order): Right => {
        const { product } = order.fields;
        const fromMs = order.getStateStartMs(nowMs);
        return { order, product, fromMs, untilMs: fromMs + (product.rentalMs ?? Number.POSITIVE_INFINITY) };
      })
      .filter(({ product, untilMs }) => !product.isWithdrawn && nowMs < untilMs)
      .toSorted((a, b) => b.fromMs - a.fromMs);
  }
}
