import { SortOrdersBy } from '../../model/commerce/orderTypes';
import { HypLanguage, Vrx8SortOrder } from './protocol/vocabulary';

/** The latest order first. */
export function defaultSortOrders(): string {
  return `${SortOrdersBy.CreationDate},${Vrx8SortOrder.Descending}`;
}

export function mapToHypLanguage(uiLanguage: string): HypLanguage {
  return uiLanguage === HypLanguage.Hebrew ? HypLanguage.Hebrew : HypLanguage.English;
}
