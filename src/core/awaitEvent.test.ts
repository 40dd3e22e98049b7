import { expect, it, onTestFinished, vi } from 'vitest';
import { awaitEvent, isEventTimeoutException } from './awaitEvent';
import { EventEmitter } from './EventEmitter';

it('waits for the next emission, and gives up after its time', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const emitter = new EventEmitter<{ changed: [state: string] }>();
  const first = awaitEvent('changed', emitter);
  const second = awaitEvent('changed', emitter, 5000);
  emitter.notify('changed', 'paid');
  emitter.notify('changed', 'late');
  expect(await Promise.all([first, second])).toEqual(['paid', 'paid']);

  const failure = awaitEvent('changed', emitter, 5000).catch(isEventTimeoutException);
  vi.advanceTimersByTime(5000);
  expect([await failure, emitter.hasListeners('changed')]).toEqual([true, false]);
});
