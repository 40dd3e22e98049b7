import { boProxy } from '../../backoffice/core/boProxy';
import { EntitledProductObject } from '../../model/media/Product';

/** The products that the customer holds. A failed refresh keeps them. */
export class EntitledProducts {
  /** By product id, in the order of the back office. */
  products: ReadonlyMap<string, EntitledProductObject> = new Map();
  private readonly requests = { sent: 0, stored: 0 };

  async refresh(): Promise<void> {
    const request = ++this.requests.sent;
    const records = await boProxy.bo.getEntitledProducts();
    // A late answer would take back what has been bought since.
    if (request < this.requests.stored) return;
    this.requests.stored = request;
    this.products = parseProducts(records);
  }

  getProducts(): EntitledProductObject[] {
    return [...this.products.values()];
  }
}

/** A back office may list a product once for each item that it unlocks. */
function parseProducts(records: readonly EntitledProductObject[]): Map<string, EntitledProductObject> {
  const products = new Map<string, EntitledProductObject>();
  for (const record of records) {
    const { id } = record.product;
    const first = products.get(id);
    if (!first) products.set(id, record);
    else if (first.media && record.media) {
      products.set(id, new EntitledProductObject(first.product, [...first.media, ...record.media]));
    }
  }
  return products;
}
