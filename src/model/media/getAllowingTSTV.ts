import type { Content } from './Content';
import type { Product } from './Product';

export interface AllowedReplay {
  readonly content: Content;
  readonly product: Product;
}

/** The replay that stays longest, the first of equals. A product without an end never ends. */
export function getAllowingTSTV(contents: readonly Content[]): AllowedReplay | undefined {
  let longest: AllowedReplay | undefined;
  let latestEndMs = -Infinity;
  for (const content of contents) {
    for (const product of content.products) {
      const endMs = product.relationEnd?.getTime() ?? Infinity;
      if (endMs > latestEndMs && product.isAllowed() && product.isInRelationWindow) {
        longest = { content, product };
        latestEndMs = endMs;
      }
    }
  }
  return longest;
}
