import { SECOND_MS } from '../../core/time';
import { RecordingType } from '../../model/recordings/recordingTypes';
import type { Profile } from '../../services/profile/Profile';
import type { Household } from './Household';
import type { Kept } from './kept';
import { CHANNELS, FILM, findDueEpisode, findPlannedRecording, getFilm, getProgramme, nameSubject } from './kept';
import type { Ledger, Outcome } from './Ledger';
import type { Page } from './Page';

const LANGUAGES = ['en', 'he', 'fr'];

/** What somebody may do on a page. */
export class Visit {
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
    const film = await this.read('place in the film', getFilm);
    for (let saves = dice.pick(1, 2, 3); saves > 0; saves--) {
      await time.wait(dice.between(5 * SECOND_MS, 45 * SECOND_MS));
      const place = 600 + 10 * this.household.nextNumber();
      const save = () => this.savePlace('place in the film', place, () => this.viewer.setBookmark(film, place));
      void this.page.client.saveInTurn(`${this.viewer.id}/${film.id}`, save);
    }
  }

  async watchSeries(): Promise<void> {
    const { time, dice } = this.household;
    const episode = await this.read('episode that is next', findDueEpisode);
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
    const next = this.household.dice.pick('family', 'noa');
    // Until then the other tabs keep what they can't send.
    await device.signOut(() => mw.bo.logout(), next).finally(() => this.ledger.noteSignOut(device));
  }

  /** In trouble a title comes without its place. */
  private async read<Title>(kept: Kept, find: (page: Page) => Promise<Title>): Promise<Title> {
    const { operator } = this.household;
    const { troubleCount } = operator;
    const title = await find(this.page);
    if (operator.troubleCount === troubleCount) {
      this.ledger.noteRead(this.page, nameSubject(kept, this.viewer, this.page));
    }
    return title;
  }

  private follow(kept: Kept, value: unknown, make: () => Promise<Outcome>): Promise<void> {
    return this.ledger.follow(this.page, nameSubject(kept, this.viewer, this.page), value, make);
  }

  private change(kept: Kept, value: unknown, make: () => Promise<void>, outcomeOf?: (error: unknown) => Outcome) {
    const { operator } = this.household;
    const { troubleCount } = operator;
    const judge = () => (operator.troubleCount > troubleCount + 1 ? 'failed' : 'not done');
    return this.follow(kept, value, () => make().then(() => 'done', outcomeOf ?? judge));
  }

  private savePlace(kept: Kept, value: unknown, save: () => Promise<void>): Promise<void> {
    return this.change(kept, value, save, (error) =>
      this.page.client.mayPass(error) ? 'kept by the device' : 'failed',
    );
  }
}

export type Press = Exclude<keyof Visit, 'viewer' | 'household'>;
