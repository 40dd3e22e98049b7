import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { isCancelResponse } from '../../../core/cancellation';
import { SECOND_MS } from '../../../core/time';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { EntitlementStateChangeEvent, EntitlementStateChangeNotifier } from './EntitlementStateChangeNotifier';

const { Entitled, EntitlementInProgress, NotEntitled } = EntitlementState;
const CHECK_MS = EntitlementStateChangeNotifier.defaultCheckDelayMs;

/** Each update brings the next state, or fails. */
function setUp(state: EntitlementState, updates: (EntitlementState | Error)[] = []) {
  const media = Object.assign(numberedEpisode(1, 1), { entitlementState: state });
  const changes = vi.fn();
  const notifier = new EntitlementStateChangeNotifier(async () => {
    const next = updates.shift();
    if (next instanceof Error) throw next;
    if (next) media.entitlementState = next;
  });
  notifier.on(EntitlementStateChangeEvent.StateChanged, changes);
  return { media, notifier, changes };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('asks ever more rarely until a purchase is settled, also after a failure, and tells once', async () => {
  const { media, notifier, changes } = setUp(EntitlementInProgress, [
    EntitlementInProgress,
    new Error('outage'),
    EntitlementInProgress,
    Entitled,
  ]);
  notifier.start(media);
  await vi.advanceTimersByTimeAsync((5 + 10 + 20 + 40) * SECOND_MS - 1);
  expect([notifier.isStarted(), changes.mock.calls.length]).toEqual([true, 0]);
  await vi.advanceTimersByTimeAsync(1);
  expect([notifier.isStarted(), changes.mock.calls.length]).toEqual([false, 1]);
});

it('has nothing to ask about what is settled', async () => {
  const { media, notifier, changes } = setUp(NotEntitled);
  notifier.start(media);
  expect(notifier.isStarted()).toBe(false);
  await notifier.refreshAndStart(media);
  expect([notifier.isStarted(), changes.mock.calls.length]).toEqual([false, 1]);
});

it('is silent after a stop, whatever was under way', async () => {
  const { media, notifier, changes } = setUp(EntitlementInProgress, [Entitled]);
  const refresh = notifier.refreshAndStart(media).catch(isCancelResponse);
  notifier.stop();
  expect(await refresh).toBe(true);
  await vi.advanceTimersByTimeAsync(2 * CHECK_MS);
  expect([notifier.isStarted(), changes.mock.calls.length]).toEqual([false, 0]);
});
