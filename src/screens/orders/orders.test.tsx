// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import type { OrdersQuery } from '../../backoffice/core/adapter/PurchaseOperations';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import type { OrderList } from '../../model/commerce/OrderObject';
import { OrderListItemType } from '../../model/commerce/orderTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { fetchOrders } from './fetchOrders';
import { Orders } from './Orders';
import { ALL_ORDERS } from './orderStates';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

const PAGE_SIZE = 3;

const pageOf = ({ page = 1, orderStatus = 'any' }: OrdersQuery): OrderList => ({
  type: OrderListItemType.Vrx8OrderBased,
  totalElements: 30,
  content: [{ id: `${page}`, type: OrderListItemType.Vrx8OrderBased, name: `${orderStatus} ${page}`, productId: '7' }],
});

it('shows the page that was asked for last, and keeps it when the next one fails', async () => {
  const requests: { query: OrdersQuery; answer: (list: OrderList) => void; fail: (reason: Error) => void }[] = [];
  const getOrderList = (query: OrdersQuery) => {
    const { promise, delegate } = createDelegatedPromise<OrderList>();
    requests.push({ query, answer: delegate.resolve, fail: delegate.reject });
    return promise;
  };
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' } });
  Object.assign(mw, { catalog: serviceWith({ getOrderList }), customer: serviceWith({}) });
  const query = { page: 1, pageSize: PAGE_SIZE, filter: ALL_ORDERS };
  const first = fetchOrders(query);
  requests.shift()?.answer(pageOf({}));
  renderWithModals(<Orders first={await first} pageSize={PAGE_SIZE} />);

  const openPage = (page: number) => fireEvent.click(screen.getByLabelText(`Page ${page}`));
  const shownPage = () => document.querySelector('[aria-current="page"]')?.textContent;
  openPage(2);
  openPage(3);
  const [second, third] = requests;
  expect([second?.query, third?.query]).toMatchObject([{ page: 2 }, { page: 3, size: PAGE_SIZE, sort: true }]);
  await act(async () => third?.answer(pageOf({ page: 3 })));
  await act(async () => second?.answer(pageOf({ page: 2 })));
  expect(screen.getByText('any 3')).toBeTruthy();

  openPage(4);
  expect(shownPage()).toBe('4');
  await act(async () => requests[2]?.fail(new Error('The service is down')));
  expect(screen.getByText('any 3')).toBeTruthy();
  expect(shownPage()).toBe('3');
  // The same press asks again.
  openPage(4);
  await act(async () => requests[3]?.answer(pageOf({ page: 4 })));
  expect(screen.getByText('any 4')).toBeTruthy();
});

it('the last page stands in for one that has no order left', async () => {
  const getOrderList = async (query: OrdersQuery) => ({
    ...pageOf(query),
    totalElements: 2 * PAGE_SIZE,
    ...(query.page === 3 && { content: [] }),
  });
  Object.assign(mw, { catalog: serviceWith({ getOrderList }) });
  const { content, query } = await fetchOrders({ page: 3, pageSize: PAGE_SIZE, filter: 'PENDING_PAYMENT' });
  expect([content[0]?.name, query.page]).toEqual(['PENDING_PAYMENT 2', 2]);
});

it('a state of orders is only marked until it is applied', async () => {
  const getOrderList = vi.fn(async (query: OrdersQuery) => pageOf(query));
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' } });
  Object.assign(mw, { catalog: serviceWith({ getOrderList }), customer: serviceWith({}) });
  const first = await fetchOrders({ page: 1, pageSize: PAGE_SIZE, filter: ALL_ORDERS });
  renderWithModals(<Orders first={first} pageSize={PAGE_SIZE} />);
  const press = async (text: string) => act(async () => void fireEvent.click(screen.getByText(text)));

  await press('Status: All');
  await press('Unpaid');
  await press('Close');
  expect(getOrderList).toHaveBeenCalledTimes(1);
  await press('Status: All');
  await press('Unpaid');
  await press('Apply');
  expect(screen.getByText('PENDING_PAYMENT 1')).toBeTruthy();
  await press('Show all');
  expect(screen.getByText('any 1')).toBeTruthy();
});
