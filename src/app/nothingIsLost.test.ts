import { expect, it } from 'vitest';
import { VENDOR } from '../../operator/catalogue/folders';
import type { BackOfficeName } from '../../operator/deployment';
import { BACK_OFFICES } from '../../operator/deployment';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../core/time';
import { isEpisode, isSingleRecording } from '../model/media/guards';
import { RecordingStatus, RecordingType } from '../model/recordings/recordingTypes';
import type { Profile } from '../services/profile/Profile';
import { buildClient } from '../testing/simulation/buildClient';
import { Device } from '../testing/simulation/Device';
import { createDice } from '../testing/simulation/dice';
import { Household } from '../testing/simulation/Household';
import type { Outcome } from '../testing/simulation/Ledger';
import { Ledger } from '../testing/simulation/Ledger';
import type { Page } from '../testing/simulation/Page';

const FILM = 'film-5';
const SERIES = 'series-2';
const CHANNELS = ['channel-1', 'channel-2'] as const;
const TOMORROW = new Date('2030-01-16T20:00:00Z');

const getFilm = ({ mw }: Page) => mw.catalog.getTitleById(FILM, { vendor: VENDOR, isToPlay: true });

async function findDueEpisode({ mw }: Page) {
  const series = await mw.catalog.getSeriesById(SERIES, { vendor: VENDOR });
  const episode = await mw.catalog.getRecommendedEpisode(series);
  return isEpisode(episode) ? episode : expect.unreachable('The series has no episodes');
}

async function getProgramme({ mw }: Page) {
  const channels = (await mw.catalog.getAllChannels()).filter(({ id }) => id === CHANNELS[0]);
  const guide = await mw.catalog.getEPG({ channels, startTime: TOMORROW, endTime: TOMORROW });
  return guide.get(CHANNELS[0])?.[0] ?? expect.unreachable('There is no guide');
}

async function findPlannedRecording(page: Page) {
  if (!page.mw.configuration.isNPVRPossible) return undefined;
  const recordings = await page.mw.pvr.getRecordings({ media: await getProgramme(page) });
  return recordings.filter(isSingleRecording).find(({ status }) => status === RecordingStatus.Scheduled);
}

/** All that is kept for a viewer, as a page finds it. */
const KEPT = {
  'place in the film': async (page, viewer) => {
    const film = await getFilm(page);
    return viewer.isOnContinueWatchingList(film) ? film.bookmark : 'removed';
  },
  'episode that is next': async (page, viewer) => {
    const { id } = await findDueEpisode(page);
    const listed = viewer.continueWatchingList.filter(isEpisode).find(({ episode }) => episode.seriesId === SERIES);
    return !listed || listed.id === id ? id : `${id}, but ${listed.id} on the list`;
  },
  'film on the watch list': async (page, viewer) => viewer.isOnWatchList(await getFilm(page)),
  'first favourite': async (_, viewer) => viewer.isFavoriteChannel(CHANNELS[0]),
  'second favourite': async (_, viewer) => viewer.isFavoriteChannel(CHANNELS[1]),
  audioLanguage: async (_, viewer) => viewer.audioLanguage,
  subtitleLanguage: async (_, viewer) => viewer.subtitleLanguage,
  name: async (_, viewer) => viewer.name,
  'planned recording': async (page) => Boolean(await findPlannedRecording(page)),
} satisfies Record<string, (page: Page, viewer: Profile) => Promise<unknown>>;
type Kept = keyof typeof KEPT;

const LANGUAGES = ['en', 'he', 'fr'];
const SETTINGS: readonly Kept[] = ['audioLanguage', 'subtitleLanguage', 'name'];

/** Whose it is: at Pellagon a profile has nothing of its own but its settings, and a recording is the account's everywhere. */
function nameSubject(kept: Kept, { id }: Profile, { device, household }: Page): string {
  const isOfAccount = kept === 'planned recording' || (household.backOffice === 'Pellagon' && !SETTINGS.includes(kept));
  return `${kept} of ${isOfAccount ? device.username : id}`;
}

/** What somebody may do on a page. */
class Visit {
  /** What is saved later is still this one's. */
  private readonly viewer: Profile;
  private readonly household: Household;

  constructor(
    private readonly page: Page,
    private readonly ledger: Ledger,
  ) {
    this.viewer = page.mw.customer.getCurrentProfile();
    this.household = page.household;
  }

  async watchFilm(): Promise<void> {
    const { time, dice } = this.household;
    const film = await getFilm(this.page);
    this.noteRead('place in the film');
    for (let saves = dice.pick(1, 2, 3); saves > 0; saves--) {
      await time.wait(dice.between(5 * SECOND_MS, 45 * SECOND_MS));
      const place = 600 + 10 * this.household.nextNumber();
      const save = () => this.savePlace('place in the film', place, () => this.viewer.setBookmark(film, place));
      void this.page.client.saveInTurn(`${this.viewer.id}/${film.id}`, save);
    }
  }

  async watchSeries(): Promise<void> {
    const { time, dice } = this.household;
    const episode = await findDueEpisode(this.page);
    this.noteRead('episode that is next');
    const next = dice.chance(0.5) ? await this.page.client.fetchNextEpisode(episode) : undefined;
    await time.wait(dice.between(5 * SECOND_MS, 45 * SECOND_MS));
    const place = next ? episode.metadata.duration : 600 + 10 * this.household.nextNumber();
    const { seriesId } = episode.episode;
    await this.savePlace('episode that is next', (next ?? episode).id, () =>
      this.viewer.setBookmark(episode, place, seriesId, next !== undefined, next?.id),
    );
  }

  async removeFromBegun(): Promise<void> {
    const { viewer } = this;
    const begun = viewer.continueWatchingList.filter(({ id }) => id === FILM);
    if (begun.length > 0) {
      await this.change('place in the film', 'removed', () => viewer.removeFromContinueWatchingList(begun));
    }
  }

  async changeWatchList(): Promise<void> {
    const film = await getFilm(this.page);
    const { viewer } = this;
    const isListed = viewer.isOnWatchList(film);
    await this.change('film on the watch list', !isListed, () =>
      isListed ? viewer.removeFromWatchList([film]) : viewer.addToWatchList(film),
    );
  }

  /** The heart stays as it was after a failure, and also while an outage lasts. */
  async changeFavourites(): Promise<void> {
    const { viewer } = this;
    const index = this.household.dice.pick(0, 1);
    const channelId = CHANNELS[index];
    const isFavourite = viewer.isFavoriteChannel(channelId);
    const subject = index === 0 ? 'first favourite' : 'second favourite';
    await this.follow(subject, !isFavourite, async () => {
      const startMs = this.household.time.nowMs;
      await (isFavourite ? viewer.removeFavoriteChannel(channelId) : viewer.addFavoriteChannel(channelId));
      if (viewer.isFavoriteChannel(channelId) !== isFavourite) return 'done';
      return this.household.operator.lastFaultMs >= startMs ? 'failed' : 'kept by the page';
    });
  }

  async changeSettings(): Promise<void> {
    const { viewer } = this;
    const key = this.household.dice.pick('audioLanguage', 'subtitleLanguage', 'name');
    const value = key === 'name' ? `Sam ${this.household.nextNumber()}` : this.household.dice.pick(...LANGUAGES);
    await this.change(key, value, () =>
      key === 'name' ? viewer.work.run((work) => work.setName(value)) : viewer.setModifiableProperty(key, value),
    );
  }

  async record(): Promise<void> {
    const { pvr } = this.page.mw;
    if (!this.page.mw.configuration.isNPVRPossible) return;
    const planned = await findPlannedRecording(this.page);
    const event = await getProgramme(this.page);
    await this.change('planned recording', !planned, () =>
      planned ? pvr.cancelRecordings([planned]) : pvr.scheduleRecording({ event, type: RecordingType.Single }),
    );
  }

  private noteRead(kept: Kept): void {
    this.ledger.noteRead(this.page, nameSubject(kept, this.viewer, this.page));
  }

  private follow(kept: Kept, value: unknown, make: () => Promise<Outcome>): Promise<void> {
    return this.ledger.follow(this.page, nameSubject(kept, this.viewer, this.page), value, make);
  }

  private change(kept: Kept, value: unknown, make: () => Promise<void>, outcomeOf = (_: unknown): Outcome => 'failed') {
    return this.follow(kept, value, () => make().then(() => 'done', outcomeOf));
  }

  private savePlace(kept: Kept, value: unknown, save: () => Promise<void>): Promise<void> {
    return this.change(kept, value, save, (error) =>
      this.page.client.mayPass(error) ? 'kept by the device' : 'failed',
    );
  }

  async switchProfile(): Promise<void> {
    const { customer } = this.page.mw;
    const other = customer.profiles.slice(0, 2).find(({ id }) => id !== this.viewer.id);
    if (!other) return;
    this.household.tell(`${this.page.name} goes on as ${other}`);
    this.page.device.profileId = other.id;
    await this.household.chooseProfile(this.page, other.id);
  }

  async signOut(): Promise<void> {
    const { device, mw, name } = this.page;
    this.household.tell(`${name} signs out`);
    this.ledger.noteSignOut(device);
    await device.signOut(() => mw.bo.logout(), this.household.dice.pick('family', 'noa'));
  }
}

type Press = Exclude<keyof Visit, 'viewer' | 'household'>;

interface Day {
  readonly presses: readonly Press[];
  readonly kept: readonly Kept[];
  /** Nobody can lose them there. */
  readonly notAtPellagon?: boolean;
  /** There two devices that change it within the same second undo each other, and nothing tells them. Tabs take turns. */
  readonly isOneDocumentAtPellagon?: boolean;
}

/** What a household is busy with. Each has a day for itself, so that its devices meet in it. */
const DAYS: readonly Day[] = [
  { presses: ['watchFilm', 'watchFilm', 'watchFilm', 'removeFromBegun'], kept: ['place in the film'] },
  // Pellagon goes by the order of the episodes, whenever they were watched.
  { presses: ['watchSeries'], kept: ['episode that is next'], notAtPellagon: true },
  { presses: ['changeWatchList', 'record'], kept: ['film on the watch list', 'planned recording'] },
  { presses: ['changeFavourites'], kept: ['first favourite', 'second favourite'], isOneDocumentAtPellagon: true },
  { presses: ['changeSettings'], kept: SETTINGS, isOneDocumentAtPellagon: true },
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

/** By subject, as devices find it that have not been used so far. */
async function readAll(
  household: Household,
  usernames: Iterable<string>,
  wanted = Object.keys(KEPT) as readonly Kept[],
): Promise<ReadonlyMap<string, unknown>> {
  const found = new Map<string, unknown>();
  for (const username of usernames) {
    const device = new Device(`reader of ${username} `);
    device.username = username;
    const page = await household.open(device);
    for (const { id } of page.mw.customer.profiles.slice(0, 2)) {
      await household.chooseProfile(page, id);
      const viewer = page.mw.customer.getCurrentProfile();
      await viewer.refresh();
      for (const kept of wanted) {
        found.set(nameSubject(kept, viewer, page), await KEPT[kept](page, viewer));
      }
    }
    page.close();
  }
  return found;
}

/** Answers what was lost. `before` is what such a household has before it is used. */
async function live(household: Household, before: ReadonlyMap<string, unknown>): Promise<string[]> {
  const { time, dice } = household;
  const ledger = new Ledger(household);
  const television = new Device('A');
  const isPellagon = household.backOffice === 'Pellagon';
  const day = dice.pick(...DAYS.filter(({ notAtPellagon }) => !(isPellagon && notAtPellagon)));
  const { presses, kept, isOneDocumentAtPellagon } = day;
  const isAlone = isPellagon && isOneDocumentAtPellagon;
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
    const isDated = household.backOffice === 'Vrx7' && subject.startsWith('place in the film');
    const lawful = ledger.findLawful(subject, before.get(subject), isDated);
    return lawful.includes(value) ? [] : [`${subject} is ${value}, not ${lawful.join(' or ')}`];
  });
}

const { env } = process;
const HOUSEHOLDS = 30;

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
    const household = new Household(backOffice, createDice(seed), startClient);
    const losses = await household.time
      .runUntil(live(household, before.get(backOffice) ?? new Map()))
      .catch((error) => [`${error}`]);
    if (env.TRACE) console.log(household.story.join('\n'));
    if (losses.length > 0)
      failures.push(`Seed ${seed}, ${backOffice}\n${[...household.story, ...losses].join('\n')}\n`);
  }
  expect(failures, failures.join('\n')).toEqual([]);
});
