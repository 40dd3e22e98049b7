import { expect, it, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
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

it('shows no old failure of an order that is being paid once more, until it has been seen to be paid', () => {
  vi.useFakeTimers();
  const handler = new OrderResponseHandler();
  const read = (orderStatus: string) => handler.handleOrderResponse({ id: 1, orderStatus }).orderStatus;
  const payAgain = () => handler.markOrderIsProcessingPayment({ id: 1, mediaId: 'film', isPaidAgain: true });
  payAgain();
  expect([read('PAYMENT_FAILED'), read('PROCESSING_PAYMENT'), read('PAYMENT_FAILED')]).toEqual([
    'PROCESSING_PAYMENT',
    'PROCESSING_PAYMENT',
    'PAYMENT_FAILED',
  ]);
  payAgain();
  vi.advanceTimersByTime(10 * MINUTE_MS);
  expect(handler.handleAssetAccessResponse('film', { status: 'unavailable' }).status).toBe('unavailable');
  expect(read('PAYMENT_FAILED')).toBe('PAYMENT_FAILED');
  vi.useRealTimers();
});

it('sells no film again whose order is paid before the right to it is there', () => {
  vi.useFakeTimers();
  const { order, access } = holdTwoOrdersOfOneFilm();
  order(2, 'CANCELED');
  for (const status of ['PROCESSING_PAYMENT', 'PENDING_DELIVERY', 'DELIVERED']) {
    expect([order(1, status), access('film', 'unavailable')]).toEqual([status, 'purchasing']);
  }
  vi.advanceTimersByTime(MINUTE_MS);
  expect(access('film', 'unavailable')).toBe('unavailable');
  vi.useRealTimers();
});

it('sells a film again in the end whose order was cancelled on another device', () => {
  vi.useFakeTimers();
  const { access } = holdTwoOrdersOfOneFilm();
  vi.advanceTimersByTime(HOUR_MS);
  expect(access('film', 'unavailable')).toBe('unavailable');
  vi.useRealTimers();
});

it.each(['available', 'purchasing'])('lets go of all orders of media that is %s', (status) => {
  const { order, access } = holdTwoOrdersOfOneFilm();
  expect(access('film', status)).toBe(status);
  expect([order(1, 'PENDING_PAYMENT'), order(2, 'PENDING_PAYMENT')]).toEqual(Array(2).fill('PENDING_PAYMENT'));
});
