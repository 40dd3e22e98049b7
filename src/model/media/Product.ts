import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { OfferObject } from '../commerce/OfferObject';
import type { MediaObject } from './MediaObject';
import { ProductType, TransactionType } from './mediaTypes';

/** What grants access to a content. The product of the catalogue and that of the shop both answer this. */
export interface Product {
  readonly id: string;
  readonly name: string;
  readonly type: ProductType;
  /** Fails with `NotSupported` when the type doesn't tell. */
  readonly transactionType: TransactionType;
  readonly offers: readonly OfferObject[];
  readonly isAvailableToBuy: boolean;
  readonly isAvailableToRent: boolean;
  readonly isPPV: boolean;
  readonly isEntitled: boolean;
  /** It grants its contents now. */
  readonly isInRelationWindow: boolean;
  /** Absent: it never stops granting them. */
  readonly relationEnd?: Date;
  readonly isInBuyWindow: boolean;
  isAllowed(): boolean;
}

/** A product that the customer holds, with the media that it unlocks where the back office tells. */
export class EntitledProductObject {
  constructor(
    readonly product: Product,
    readonly media?: readonly MediaObject[],
  ) {}
}

export function mapToTransactionType(type: ProductType | undefined): TransactionType {
  switch (type) {
    case ProductType.Free:
      return TransactionType.FVOD;
    case ProductType.TransactionRent:
      return TransactionType.TVOD;
    case ProductType.TransactionBuy:
      return TransactionType.EST;
    case ProductType.Subscription:
      return TransactionType.SVOD;
    default:
      throw new MWError(MWErrorType.NotSupported, 'unknown transaction type');
  }
}
