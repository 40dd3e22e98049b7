import { expect, it } from 'vitest';
import type { BackOfficeName } from '../../operator/deployment';
import { BACK_OFFICES } from '../../operator/deployment';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../core/time';
import { buildClient } from '../testing/simulation/buildClient';
import { Device } from '../testing/simulation/Device';
import { createDice } from '../testing/simulation/dice';
import { Household } from '../testing/simulation/Household';
import type { Kept } from '../testing/simulation/kept';
import { readAll, SETTINGS } from '../testing/simulation/kept';
import { Ledger } from '../testing/simulation/Ledger';
import type { Page } from '../testing/simulation/Page';
import type { Press } from '../testing/simulation/Visit';
import { Visit } from '../testing/simulation/Visit';

interface Day {
  readonly presses: readonly Press[];
  readonly kept: readonly Kept[];
  readonly notAt?: BackOfficeName;
  /**
   * Who takes all of that only as a whole. There two devices that change it within the same second undo each other, and
   * nothing tells them. Tabs take turns.
   */
  readonly storedWholeAt?: readonly BackOfficeName[];
}

/** What a household is busy with. Each has a day for itself, so that its devices meet in it. */
const DAYS: readonly Day[] = [
  { presses: ['watchFilm', 'watchFilm', 'watchFilm', 'removeFromBegun'], kept: ['place in the film'] },
  // Pellagon goes by the order of the episodes, whenever they were watched.
  { presses: ['watchSeries'], kept: ['episode that is next'], notAt: 'Pellagon' },
  { presses: ['changeWatchList', 'record'], kept: ['film on the watch list', 'planned recording'] },
  { presses: ['changeFavourites'], kept: ['first favourite', 'second favourite'], storedWholeAt: ['Pellagon'] },
  { presses: ['changeSettings'], kept: SETTINGS, storedWholeAt: ['Vrx8', 'Pellagon'] },
];

/** Somebody at a device, until the day is over. */
async function useDevice(household: Household, ledger: Ledger, device: Device, presses: readonly Press[]) {
  const { time, dice } = household;
  let page: Page | undefined;
  for (let left = dice.pick(3, 5, 8); left > 0; left--) {
    if (!page?.isOpen) page = await household.open(device);
    const { name, closed } = page;
    await time.wait(dice.between(0, dice.pick(SECOND_MS, 20 * SECOND_MS, 2 * MINUTE_MS)));
    if (!page.isOpen) continue;
    if (dice.chance(0.2)) {
      household.tell(`${name} closes`);
      page.close();
      await time.wait(dice.between(0, dice.pick(0, 3 * MINUTE_MS)));
      continue;
    }
    const press = dice.chance(0.06) ? dice.pick('switchProfile', 'signOut') : dice.pick(...presses);
    const pressing = new Visit(page, ledger)[press]().catch((error) => household.tell(`${name} can't: ${error}`));
    await Promise.race([pressing, closed]);
  }
}

/** Answers what was lost. `before` is what such a household has before it is used. */
async function live(household: Household, day: Day, before: ReadonlyMap<string, unknown>): Promise<string[]> {
  const { time, dice, backOffice } = household;
  const ledger = new Ledger(household);
  const { presses, kept, storedWholeAt } = day;
  const television = new Device('A');
  const isAlone = storedWholeAt?.includes(backOffice);
  const laptop = isAlone ? television : new Device('B', dice.pick(0, 0, 3 * MINUTE_MS, -2 * DAY_MS));
  const devices = [television, laptop];
  let isOver = false;
  const troubles = household.disturb(devices, () => isOver);
  const used = [television, dice.pick(television, laptop), ...(dice.chance(0.3) ? [laptop] : [])];
  await Promise.all(used.map((device) => useDevice(household, ledger, device, presses)));
  isOver = true;
  await troubles;
  await time.wait(3 * MINUTE_MS);
  // What waits is sent while its own viewer watches, and what a page has left by the next one.
  for (const device of devices.filter((one) => ledger.isWaiting(one))) {
    await household.open(device);
    for (const page of device.pages) {
      for (const { id } of page.mw.customer.profiles.slice(0, 2)) {
        await household.chooseProfile(page, id);
        await time.wait(MINUTE_MS);
      }
    }
  }
  const after = await readAll(household, household.usernames, kept);
  return [...after].flatMap(([subject, value]) => {
    const lawful = ledger.findLawful(subject, before.get(subject));
    return lawful.includes(value) ? [] : [`${subject} is ${value}, not ${lawful.join(' or ')}`];
  });
}

const { env } = process;
/** So each back office has each day. */
const HOUSEHOLDS = DAYS.length * BACK_OFFICES.length;

// FROM=<seed> SEEDS=<count> npx vitest run src/app/nothingIsLost.test.ts takes others.
it('nothing that a viewer has left, chosen or removed is lost, or becomes somebody else’s', {
  timeout: 60 * MINUTE_MS,
}, async () => {
  const startClient = await buildClient();
  const before = new Map<BackOfficeName, ReadonlyMap<string, unknown>>();
  for (const backOffice of BACK_OFFICES) {
    const household = new Household(backOffice, createDice(0), startClient);
    before.set(backOffice, await household.time.runUntil(readAll(household, ['family', 'noa'])));
  }
  const failures: string[] = [];
  const first = Number(env.FROM ?? 0);
  for (let seed = first; seed < first + Number(env.SEEDS ?? HOUSEHOLDS); seed++) {
    const backOffice = BACK_OFFICES[seed % BACK_OFFICES.length] ?? 'Vrx8';
    const days = DAYS.filter(({ notAt }) => notAt !== backOffice);
    const day = days[Math.floor(seed / BACK_OFFICES.length) % days.length] ?? expect.unreachable();
    const household = new Household(backOffice, createDice(seed), startClient);
    const losses = await household.time
      .runUntil(live(household, day, before.get(backOffice) ?? new Map()))
      .catch((error) => [`${error}`]);
    if (env.TRACE) console.log(household.story.join('\n'));
    if (losses.length > 0)
      failures.push(`Seed ${seed}, ${backOffice}\n${[...household.story, ...losses].join('\n')}\n`);
  }
  expect(failures, failures.join('\n')).toEqual([]);
});
