import { expect, vi } from 'vitest';
import { delay } from '../core/timers';
import type { LateService } from './lateService';
import { seededRandom } from './seededRandom';

export type Dice = ReturnType<typeof createDice>;

function createDice(seed: number) {
  const random = seededRandom(1 + seed * 7919);
  return {
    chance: (rate: number) => random(1000) < rate * 1000,
    pick: <Value>(...values: readonly Value[]) => values[random(values.length)] as Value,
    /** For that long at most. */
    wait: (longestMs: number) => delay(random(longestMs)),
  };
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
    const [{ faults, story }, playing] = play(createDice(seed));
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
