import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf, textOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import { asNumber, asTimeMs } from '../../../core/wire';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { EntitledProductObject } from '../../../model/media/Product';
import { ProductObject } from '../../../model/media/ProductObject';
import { command } from '../protocol/commands';
import type { QdxFeature } from '../protocol/vocabulary';
import { QdxProductType, VOD_POSTER_PREFIX } from '../protocol/vocabulary';
import type { CommandRequester } from '../transport/CommandRequester';
import { CachedValue } from './CachedValue';

/** The products to which the account has subscribed. They decide what it may do, and whose folders it sees. */
export class Entitlements {
  private readMs = 0;
  private readonly products = new CachedValue(async () => {
    const { products } = await this.commands.ask(command('act_get_products'));
    this.readMs = broadcastNowMs();
    return recordsOf(products);
  }, 30 * MINUTE_MS);

  private announce!: () => void;
  /** Resolves with the first answer. */
  readonly known = new Promise<void>((resolve) => {
    this.announce = resolve;
  });

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  async refresh(): Promise<void> {
    await this.products.refresh();
    this.announce();
  }

  async getProducts(): Promise<EntitledProductObject[]> {
    return (await this.products.get()).map((json) => new EntitledProductObject(productFromJson(json)));
  }

  // At once, by the last answer. Before the first one there is nothing.

  /** An end that has come since may have moved on with a payment: the next answer tells. */
  hasFeature(feature: QdxFeature): boolean {
    return this.last.some((product) => product.subType === feature && endMsOf(product) > this.readMs);
  }

  hasVendor(vendor: string): boolean {
    return this.getVendors().includes(vendor);
  }

  /** Those whose folders the viewer sees. */
  getVendors(): readonly string[] {
    const access = this.last.filter(({ type }) => type === QdxProductType.MediaAccess);
    return unique(access.map(({ vendor }) => textOf(vendor))).filter(Boolean);
  }

  /** With what the paths of its pictures begin. */
  getVendorPrefix(vendor: string): string {
    const prefixes = this.last
      .filter((product) => product.vendor === vendor)
      .map(({ properties }) => textOf(fieldsOf(properties)[VOD_POSTER_PREFIX]));
    return prefixes.find(Boolean) ?? '';
  }

  private get last(): readonly Fields[] {
    return this.products.last ?? [];
  }
}

function productFromJson(json: Fields): ProductObject {
  const endMs = endMsOf(json);
  return Object.assign(new ProductObject(idOf(json.id)), {
    name: textOf(json.name),
    aliasId: `${textOf(json.type)}:${textOf(json.subType)}`,
    filterId: idOf(json.folderID),
    description: textOf(json.description),
    vendor: textOf(json.vendor),
    entitlementState: EntitlementState.Entitled,
    relationStart: new Date(broadcastNowMs()),
    relationEnd: Number.isFinite(endMs) ? new Date(endMs) : undefined,
  });
}

/** Some never end, and name none, 0 or -1. */
function endMsOf(product: Fields): number {
  const { expiry } = fieldsOf(product.subscribed);
  const endMs = asNumber(expiry) ?? asTimeMs(expiry) ?? 0;
  return endMs > 0 ? endMs : Number.POSITIVE_INFINITY;
}
