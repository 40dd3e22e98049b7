import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Locator, Page } from '@playwright/test';
import type { Plugin } from 'vite';
import { build } from 'vite';
import { answerDeployOverride, answerFiles, serve } from '../../scripts/applicationServer';
import type { ParameterChange } from '../../src/playback/playbackRecords';
import { expect, test as journey } from '../journey';
import { Viewer } from '../viewer';
import type { Sample } from './stageEntry';
import { expectPlaying, readSubtitles, watchSounds } from './Watcher';

const stageEntry: Plugin = {
  name: 'stage-entry',
  transformIndexHtml: { order: 'pre', handler: (html) => html.replace('/src/main.tsx', '/e2e/playback/stageEntry.ts') },
};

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

/** For the kinds that no screen reaches: the application is built with an entry that hands its player to the journey. */
export const test = journey.extend<{ stage: Stage }, { stageFolder: string }>({
  stageFolder: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads a fixture's needs from this pattern
    async ({}, use) => {
      const outDir = await mkdtemp(join(tmpdir(), 'stage-'));
      const root = fileURLToPath(new URL('../..', import.meta.url));
      await build({ root, logLevel: 'error', plugins: [stageEntry], build: { outDir, reportCompressedSize: false } });
      await use(outDir);
      await rm(outDir, { recursive: true });
    },
    { scope: 'worker', timeout: 120_000 },
  ],

  async stage({ page, operator, device, stageFolder }, use) {
    const application = await serve([answerDeployOverride(operator), answerFiles(stageFolder)]);
    const uncaughtErrors: Error[] = [];
    page.on('pageerror', (error) => uncaughtErrors.push(error));
    await new Viewer(page, application.url, device).arriveAtHome();
    const stage = new Stage(page);
    await use(stage);
    expect(await page.evaluate(() => window.stage.errors), 'errors of the player').toEqual([]);
    await application.close();
    expect(uncaughtErrors, 'errors that nobody caught').toEqual([]);
  },
});
