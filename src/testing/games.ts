import { expect, vi } from 'vitest';
import { HOUR_MS, SECOND_MS } from '../core/time';
import { delay } from '../core/timers';
import type { LateService } from './lateService';
import { createDice } from './simulation/dice';

export type Dice = ReturnType<typeof createGameDice>;

function createGameDice(seed: number) {
  const dice = createDice(seed);
  /** For that long at most. */
  const wait = (longestMs: number) => delay(dice.between(0, longestMs));
  return { ...dice, wait };
}

const { FROM = 0, SEEDS } = process.env;

/**
 * Plays a game for each seed. Needs fake timers, and skips all waiting. The failure names the seed and tells the story.
 * `FROM=<seed> SEEDS=<count>` plays others, and then goes on after a fault.
 */
export async function playGames(count: number, play: (dice: Dice) => readonly [LateService, Promise<void>]) {
  const failed: string[] = [];
  const first = Number(FROM);
  for (let seed = first; seed < first + Number(SEEDS ?? count) && (SEEDS || failed.length === 0); seed++) {
    vi.clearAllTimers();
    vi.setSystemTime('2030-01-15T00:00:00Z');
    const [{ faults, story }, playing] = play(createGameDice(seed));
    let isOver = false;
    const game = playing.finally(() => {
      isOver = true;
    });
    while (!isOver) await vi.advanceTimersToNextTimerAsync();
    await game;
    if (faults.length > 0) failed.push(`Seed ${seed}\n${story.join('\n')}\n`);
  }
  expect(failed, failed.join('\n')).toEqual([]);
}

/** Somebody has a look three times, each within seconds of the one before, or hours later. */
export async function visitAgain({ pick, wait }: Dice, visit: () => Promise<unknown>): Promise<void> {
  for (let visits = 3; visits > 0; visits--) {
    await wait(pick(SECOND_MS, SECOND_MS, 5 * SECOND_MS, 20 * SECOND_MS, 2 * HOUR_MS));
    await visit();
  }
}
