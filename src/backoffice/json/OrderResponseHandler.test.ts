import { expect, it } from 'vitest';
import { OrderResponseHandler } from './OrderResponseHandler';

function holdTwoOrdersOfOneFilm() {
  const handler = new OrderResponseHandler();
  for (const id of ['1', '2']) handler.markOrderIsProcessingPayment({ id, mediaId: 'film' });
  return {
    order: (id: number, orderStatus: string) => handler.handleOrderResponse({ id, orderStatus }).orderStatus,
    access: (mediaId: string, status: string) => handler.handleAssetAccessResponse(mediaId, { status }).status,
  };
}

it('shows an order as being paid until it has settled, and its media until all its orders have', () => {
  const { order, access } = holdTwoOrdersOfOneFilm();
  expect([order(1, 'PENDING_PAYMENT'), order(1, 'PENDING_PAYMENT')]).toEqual(Array(2).fill('PROCESSING_PAYMENT'));
  expect([order(1, 'CANCELED'), order(1, 'PENDING_PAYMENT')]).toEqual(['CANCELED', 'PENDING_PAYMENT']);
  expect([access('film', 'unavailable'), access('other', 'unavailable')]).toEqual(['purchasing', 'unavailable']);
  order(2, 'CANCELED');
  expect(access('film', 'unavailable')).toBe('unavailable');
});

it.each(['available', 'purchasing'])('lets go of all orders of media that is %s', (status) => {
  const { order, access } = holdTwoOrdersOfOneFilm();
  expect(access('film', status)).toBe(status);
  expect([order(1, 'PENDING_PAYMENT'), order(2, 'PENDING_PAYMENT')]).toEqual(Array(2).fill('PENDING_PAYMENT'));
});
