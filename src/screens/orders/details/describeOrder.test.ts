import { expect, it } from 'vitest';
import { OrderObject } from '../../../model/commerce/OrderObject';
import { OrderListItemType } from '../../../model/commerce/orderTypes';
import { ProductObject } from '../../../model/commerce/ProductObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { describeOrdered, describeOrderPayment } from './describeOrder';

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

it.each([
  ['a card', PaymentMethodId.Hyp, 9, 'creditCard'],
  ['what only the provider knows', PaymentMethodId.Stripe, 9, undefined],
  ['nothing where it was free', PaymentMethodId.Stripe, 0, 'none'],
  ['nothing where it was a gift', PaymentMethodId.Voucher, 0, 'none'],
])('an order was paid with %s', (_, method, price, name) => {
  const order = new OrderObject('1', '7', method, 'EUR', price, new Date());
  expect(describeOrderPayment((key) => key, order)).toBe(name && `subscription.result.paymentTypes.${name}`);
});
