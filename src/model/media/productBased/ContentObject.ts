import type { ExternalLink } from '../Content';
import { Content } from '../Content';
import { ProductType } from '../mediaTypes';
import type { Product } from '../Product';

/** The content of a back office where only the products tell how the viewer holds it. */
export class ContentObject extends Content {
  isBought(): boolean {
    return this.isAllowed() && this.products.some(isOwned);
  }

  isRented(): boolean {
    return this.isAllowed() && this.products.some(isRental);
  }

  /** What is free or bought doesn't end, even if it was rented as well. */
  rentalEnd(): Date | undefined {
    const isLasting = this.products.some((product) => product.type === ProductType.Free || isOwned(product));
    // Just after the payment the back office names none yet, and that of the film itself may be years away.
    const isNamed = this.entitlementEnd !== this.lastAvailability;
    return !isLasting && isNamed && this.isRented() ? this.entitlementEnd : undefined;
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

/** A subscription may call its period one of rental, too. */
function isRental(product: Product): boolean {
  return product.type === ProductType.TransactionRent && product.isAvailableToRent && product.isAllowed();
}

function isOwned(product: Product): boolean {
  return product.isAvailableToBuy && product.isAllowed();
}
