import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';

/** A tab that the system has suspended keeps its turn for as long as it sleeps. */
const PATIENCE_MS = 10 * SECOND_MS;

/** Runs `task` while no other tab runs one. Where the engine is too old for that, at once. */
export async function takeTurn<Result>(task: () => Promise<Result>): Promise<Result> {
  if (!navigator.locks) return task();
  const waiting = new AbortController();
  const stopTimer = startTimer(PATIENCE_MS, () => waiting.abort());
  let isMyTurn = false;
  try {
    return await navigator.locks.request('zorvan-turn', { signal: waiting.signal }, () => {
      stopTimer();
      isMyTurn = true;
      return task();
    });
  } catch (error) {
    if (isMyTurn) throw error;
    return task();
  }
}
