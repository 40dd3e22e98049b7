import { vi } from 'vitest';

/** Runs the fake clock until nothing waits any more, and answers the result or the error. */
export async function outcomeOf(promise: Promise<unknown>): Promise<unknown> {
  const outcome = promise.catch((error: unknown) => error);
  await vi.runAllTimersAsync();
  return outcome;
}
