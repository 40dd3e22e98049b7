// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { offerOf, planOf, subscriptionOf, userSubscriptionOf } from '../../../../testing/commerceRecords';
import { bindFakeAdapters } from '../../../../testing/fakeAdapters';
import { advance, renderHook } from '../../../../testing/render';
import { usePlanChangeTerms } from './usePlanChangeTerms';

const levels = ['basic', 'plus', 'large', 'huge'].map((id, level) => {
  const parent = { id: 'main', relation: { level } };
  return planOf(id, [offerOf(10 * (level + 1))], { parent });
});

it('asks once for the price of the plan that the viewer stays at', async () => {
  vi.useFakeTimers();
  const getProration = vi.fn(async ({ productId }: { productId: string }) => ({
    prorationAmount: productId.length,
  }));
  bindFakeAdapters({ getProration });
  const held = userSubscriptionOf();
  const subscription = subscriptionOf(levels);
  const { result, rerender } = renderHook(
    (id: string) => {
      const plan = levels.find((level) => level.id === id);
      const [offer] = plan?.offers ?? [];
      return usePlanChangeTerms(held, subscription, plan && offer && { plan, offer });
    },
    { initialProps: '' },
  );
  for (const id of ['plus', 'huge', 'large']) {
    rerender(id);
    await advance(100);
  }
  expect(result.current.isLoading).toBe(true);
  await advance(300);
  expect(getProration.mock.calls.map(([{ productId }]) => productId)).toEqual(['large']);
  expect(result.current).toMatchObject({ isLoading: false, change: { terms: { dueAmount: 5 } } });
  vi.useRealTimers();
});
