import type { Locator, Page } from '@playwright/test';
import type { ParameterChange } from '../../src/playback/playbackRecords';
import { expect, test as journey } from '../journey';
import type { Sample } from './stageEntry';
import { expectPlaying, readSubtitles, watchSounds } from './Watcher';

/** The application's own main player, driven without a screen. */
export class Stage {
  private readonly video: Locator;
  private readonly sounds: string[];

  constructor(private readonly page: Page) {
    this.video = page.getByTestId('stage').locator('video');
    this.sounds = watchSounds(page);
  }

  async play(sample: Sample): Promise<string | undefined> {
    const id = await this.page.evaluate((name) => window.stage.play(name), sample);
    await this.expectPlaying();
    return id;
  }

  stop(): Promise<void> {
    return this.page.evaluate(() => window.stage.player.stop());
  }

  change(change: ParameterChange): Promise<void> {
    return this.page.evaluate((wanted) => window.stage.player.changeParameters(wanted), change);
  }

  /** Of sound and subtitles, from English. */
  async changeToHebrew(): Promise<void> {
    expect(this.sounds.at(-1)).toBe('en');
    await this.page.waitForFunction(() => window.stage.player.getSubtitleLanguages().tracks.length > 0);
    await this.page.evaluate(() => window.stage.chooseLanguage('he'));
    await expect.poll(() => this.sounds.at(-1)).toBe('he');
    await expect.poll(() => readSubtitles(this.video), { intervals: [100] }).toMatch(/[א-ת]/);
    await this.expectPlaying();
  }

  read() {
    return this.page.evaluate(() => {
      const { player, events, reports } = window.stage;
      const { position = Number.NaN, endPosition, duration, playRate } = player.getParameters();
      const { currentTime: streamTime = 0, paused, buffered } = document.querySelector('video') ?? {};
      const loadedS = buffered?.length ? buffered.end(buffered.length - 1) : 0;
      const state = { contentType: player.contentType, mediaId: player.getCurrentMedia()?.id, events, reports };
      return {
        ...state,
        ...player.getPlaybackLimitations(),
        position,
        endPosition,
        duration,
        playRate,
        streamTime,
        loadedS,
        paused,
      };
    });
  }

  poll<Value>(pick: (state: Awaited<ReturnType<Stage['read']>>) => Value) {
    return expect.poll(async () => pick(await this.read()), { intervals: [100] });
  }

  expectPlaying(): Promise<void> {
    return expectPlaying(this.video);
  }
}

/** For the kinds that no screen reaches. */
export const test = journey.extend<{ stage: Stage }>({
  standIn: 'stage',

  async stage({ page, viewer }, use) {
    await viewer.arriveAtHome();
    const stage = new Stage(page);
    await use(stage);
    expect(await page.evaluate(() => window.stage.errors), 'errors of the player').toEqual([]);
  },
});
