import type { ExternalLink } from './Content';
import { Content } from './Content';
import type { EntitlementState } from './mediaTypes';
import { ContentTransactionType } from './mediaTypes';
import type { Product } from './Product';

/** The content of a back office that says how the viewer holds it. */
export class ContentObject extends Content {
  constructor(
    id: string,
    products?: readonly Product[],
    entitlementState?: EntitlementState,
    public transactionType = ContentTransactionType.None,
  ) {
    super(id, products, entitlementState);
  }

  isBought(): boolean {
    return this.transactionType === ContentTransactionType.Bought && this.isAllowed();
  }

  isRented(): boolean {
    return this.transactionType === ContentTransactionType.Rented && this.isAllowed();
  }

  rentalEnd(): Date | undefined {
    return this.isRented() ? this.entitlementEnd : undefined;
  }
}

/** Played by handing its link to another application. */
export class ExternalContentObject extends ContentObject {
  constructor(
    override readonly externalLink: ExternalLink,
    ...content: ConstructorParameters<typeof ContentObject>
  ) {
    super(...content);
  }
}
