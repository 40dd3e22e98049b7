import { expect, it } from 'vitest';
import { OrderListItemType } from '../../../model/commerce/orderTypes';
import { ProductObject } from '../../../model/commerce/ProductObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { describeOrdered } from './describeOrder';

const { Vrx7PurchasedProductsBased, Vrx8OrderBased } = OrderListItemType;

it.each([
  ['the shop', Vrx8OrderBased, 'Two days', 'Two days'],
  ['the film where the shop says nothing', Vrx8OrderBased, '', 'A summer by the sea'],
  ['the film where only products are listed', Vrx7PurchasedProductsBased, 'Two days', 'A summer by the sea'],
])('an order is described by %s', (_, type, description, described) => {
  const product = Object.assign(new ProductObject('7'), { description });
  const film = new TitleObject('film', 'Film');
  film.metadata.longSynopsis = 'A summer by the sea';
  expect(describeOrdered({ id: '1', type, name: 'Film', productId: '7' }, product, film)).toBe(described);
});
