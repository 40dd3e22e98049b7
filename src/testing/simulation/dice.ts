import { seededRandom } from '../seededRandom';

export type Dice = ReturnType<typeof createDice>;

/** One seed always throws the same. */
export function createDice(seed: number) {
  const below = seededRandom((seed + 1) * 7919);
  const random = () => below(1e6) / 1e6;
  return {
    random,
    chance: (share: number) => random() < share,
    between: (least: number, most: number) => least + random() * (most - least),
    pick: <Value>(...values: readonly Value[]) => values[Math.floor(random() * values.length)] as Value,
  };
}
