/*
 * Runs the styling through `CMS` on a fake clock and checks which offers reach the interface. The
 * fake back office reads `service` at each request, so a test changes that object and then moves
 * the clock on to the next refresh. `start` plays the interface: it listens, starts the CMS and
 * confirms the stylings it is offered. Storage is fresh for each test but shared by the starts
 * within it, which is how a second start finds what the first one stored.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { HOUR_MS } from '../core/time';
import { delay } from '../core/timers';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { MemoryStorage } from '../platform/fake/MemoryStorage';
import { bindFakeAdapters } from '../testing/fakeAdapters';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { CMS } from './CMS';
import { CMSEvent } from './cmsEvents';
import { CMS_PATIENCE_MS } from './patience';
// A first import takes real time, which the tests hold.
import './stylingImages';

/**
 * A brand that is missing from `revisions` is answered as not found, which the tests tell apart
 * from an outage.
 */
let service: { revisions: Record<string, string>; answersAfterMs: number; isDown: boolean };
let storage: MemoryStorage;

beforeEach(() => {
  vi.useFakeTimers();
  service = { revisions: { plain: '7', gold: '7' }, answersAfterMs: 0, isDown: false };
  ({ storage } = bindFakePlatform());
  // With this interval, moving the clock by `HOUR_MS` reaches the next refresh.
  bindFakeMiddleware({ configuration: { uiStylingDefaultName: 'plain', uiStylingRefreshInterval: 60 } });
  bindFakeAdapters({
    async getStyling(brand, version) {
      // Read before the delay, so a slow answer keeps the state of the moment it was asked for,
      // even if the test has replaced `service` since.
      const { revisions, answersAfterMs, isDown } = service;
      if (answersAfterMs) await delay(answersAfterMs);
      const revision = revisions[brand];
      if (isDown || !revision) throw new MWError(isDown ? MWErrorType.HttpTimeout : MWErrorType.CMSStylingNotFound);
      return { brand, version, revision, images: { logo: `${brand}.png` }, styling: { menu: { base: '#000' } } };
    },
  });
});

afterEach(() => void vi.useRealTimers());

/** Confirms each offer, as the interface does. */
function start({ applies = (_revision: string): boolean => true } = {}) {
  const cms = new CMS();
  const offers: (string | null)[] = [];
  // The version and the listener come before `initialize`, which may already make the first offer.
  cms.setSupportedStylingVersion('5');
  cms.on(CMSEvent.NewStyling, (styling) => {
    offers.push(styling && `${styling.brand} ${styling.revision}`);
    // An offer of null is recorded but not confirmed, as it has no revision.
    if (styling) void cms.stylingApplied(styling.revision, applies(styling.revision));
  });
  // The promise is handed out unawaited, because a test may have to move the clock before it can
  // settle.
  return { cms, offers, initialized: cms.initialize() };
}

test('offers each revision once, goes on after a failure, and resets the look when the brand is gone', async () => {
  // The first hour brings the offer at the start and a refresh that finds the same revision. The
  // second meets the outage and offers nothing, the third finds '8', and the fourth finds no
  // brand, which gives null.
  const { offers } = start();
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  service.isDown = true;
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  service = { ...service, isDown: false, revisions: { plain: '8' } };
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  service.revisions = {};
  await vi.advanceTimersByTimeAsync(HOUR_MS);

  expect(offers).toEqual(['plain 7', 'plain 8', null]);
});

test('the applied styling is shown at a start without the service, and is handed over a sign-out', async () => {
  const first = start();
  await vi.advanceTimersByTimeAsync(0);
  // Stops the first instance, so that its refreshes don't mix with those of the second.
  first.cms.uninitialize();
  service.isDown = true;
  const { cms, offers, initialized } = start();
  await initialized;

  // With the service down, this offer can only come from what the first start stored.
  expect(offers).toEqual(['plain 7']);
  const [item] = await cms.getCrossLoginData();
  expect(item?.key).toBe('cachedStyling');
  expect(JSON.parse(item?.value ?? '')).toMatchObject({
    images: { logo: 'plain.png' },
    styling: { menu: { base: '#000' } },
  });

  service = { ...service, isDown: false, revisions: { plain: '8' } };
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(offers).toEqual(['plain 7', 'plain 8']);
});

test('a start at which the brand is gone resets the look', async () => {
  const first = start();
  await first.initialized;
  first.cms.uninitialize();
  // The brand is not found, unlike in an outage, so the stored look is given up instead of shown.
  service.revisions = {};
  const { offers, initialized } = start();
  await initialized;

  expect(offers).toEqual([null]);
});

// `heard` is the exact order of events. A declined styling is reported as none, and an outage ends
// the initialisation without any report on a styling.
test.each([
  { what: 'applied', isDown: false, applies: true, heard: ['applied 7', 'initialized'] },
  { what: 'declined', isDown: false, applies: false, heard: ['applied none', 'initialized'] },
  { what: 'not to be had', isDown: true, applies: true, heard: ['initialized'] },
])('the initialisation ends once when the first styling is $what', async ({ isDown, applies, heard }) => {
  service.isDown = isDown;
  const { cms } = start({ applies: () => applies });
  const events: string[] = [];
  cms.on(CMSEvent.NewStylingApplied, (styling) => void events.push(`applied ${styling?.revision ?? 'none'}`));
  cms.on(CMSEvent.CmsInitialized, () => void events.push('initialized'));
  await vi.advanceTimersByTimeAsync(0);
  expect(events).toEqual(heard);

  service = { ...service, isDown: false, revisions: { plain: '8' } };
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  // Cutting off the first events leaves those of the refresh, so a second 'initialized' would fail
  // here.
  expect(events.slice(heard.length)).toEqual([applies ? 'applied 8' : 'applied none']);
});

test('keeps no look but the applied one on the device', async () => {
  const { offers } = start({ applies: (revision) => revision !== '9' });
  // Each pass lets an hour go by before it changes the revision, so '9' is only met by the advance
  // after the loop. It is declined, and must leave nothing in storage.
  for (const revision of ['8', '9']) {
    await vi.advanceTimersByTimeAsync(HOUR_MS);
    service.revisions = { plain: revision };
  }
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(offers).toEqual(['plain 7', 'plain 8', 'plain 9']);
  expect([...storage.items.keys()]).toEqual(['cachedStyling']);
});

test('a corrupt cache counts as none', async () => {
  await storage.setItem('cachedStyling', '{broken', 'persistent');
  const { offers, initialized } = start();
  await initialized;
  expect(offers).toEqual(['plain 7']);
});

test('a slow service does not hold the start, and its styling is applied when it comes', async () => {
  service.answersAfterMs = 20_000;
  const { offers, initialized } = start();
  // The answer takes longer than this, so the initialisation ends with no offer made.
  await vi.advanceTimersByTimeAsync(CMS_PATIENCE_MS);
  await initialized;
  expect(offers).toEqual([]);

  await vi.advanceTimersByTimeAsync(20_000);
  expect(offers).toEqual(['plain 7']);
});

test.each([false, true])("a late first answer (failure: %s) does not undo the customer's styling", async (isDown) => {
  service = { ...service, answersAfterMs: 20_000, isDown };
  const { cms, offers } = start();
  service = { ...service, answersAfterMs: 0, isDown: false };
  await cms.setCustomerStyling('gold');
  // Goes past the moment at which the first answer would be due; 'gold' has to remain the only
  // offer.
  await vi.advanceTimersByTimeAsync(20_000);

  expect(offers).toEqual(['gold 7']);
});

test('another brand is offered even at the same revision; an unknown one fails, and later falls back', async () => {
  const { cms, offers, initialized } = start();
  await initialized;
  await cms.setCustomerStyling('gold');
  // The caller learns of the unknown brand by the rejection, and the look on screen stays as it
  // is.
  await expect(cms.setCustomerStyling('unknown')).rejects.toMatchObject({ type: MWErrorType.CMSStylingNotFound });
  expect(offers).toEqual(['plain 7', 'gold 7']);

  // The refresh finds the unknown brand still missing and turns to the default one, although
  // 'gold' was the last to be applied.
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(offers).toEqual(['plain 7', 'gold 7', 'plain 7']);
});

test('nothing runs on after the teardown', async () => {
  service.answersAfterMs = 100;
  start().cms.uninitialize();
  // Long enough for the pending answer and the bounded wait to run out. A timer left after that
  // would be a refresh that was still planned.
  await vi.advanceTimersByTimeAsync(CMS_PATIENCE_MS);
  expect(vi.getTimerCount()).toBe(0);
});

test('the default brand stands in for one that is gone, also at the same revision', async () => {
  const { cms, offers, initialized } = start();
  await initialized;
  await cms.setCustomerStyling('gold');
  // Both brands are at '7', so comparing revisions alone would miss the change from 'gold' to
  // 'plain'.
  service.revisions = { plain: '7' };
  await vi.advanceTimersByTimeAsync(HOUR_MS);

  expect(offers).toEqual(['plain 7', 'gold 7', 'plain 7']);
  expect(cms.getAppliedStylingName()).toBe('plain');
});

test.each([
  { what: 'fails', download: () => Promise.reject(new Error('The disk is full')) },
  { what: 'never ends', download: () => new Promise<string>(() => {}) },
])('a download that $what offers nothing, and the next refresh tries again', async ({ download }) => {
  // Bound before `start`, in place of the platform from `beforeEach`, which has no such files.
  const device = await bindDeviceWithFiles();
  const { offers, initialized } = start();
  await initialized;
  service.revisions = { plain: '8' };
  // Holds for one download only; the next one works again.
  device.download.mockImplementationOnce(download);
  // The refresh after an hour meets the bad download, and the extra half hour leaves time to give
  // up on one that never ends.
  await vi.advanceTimersByTimeAsync(1.5 * HOUR_MS);
  expect(offers).toEqual(['plain 7']);

  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(offers).toEqual(['plain 7', 'plain 8']);
});

test('images are fetched once for a revision, and only those of the applied one stay', async () => {
  const device = await bindDeviceWithFiles();
  const first = start();
  await first.initialized;
  // `start` doesn't wait for its confirmation, so this lets the work behind it finish before the
  // teardown.
  await vi.advanceTimersByTimeAsync(0);
  first.cms.uninitialize();

  const { cms, offers, initialized } = start({ applies: (revision) => revision !== '9' });
  await initialized;
  expect(offers).toEqual(['plain 7']);
  // One download for two starts: the second finds the image of revision '7' already on the device.
  expect(device.download).toHaveBeenCalledTimes(1);

  // '9' is declined, and comes twice to show that it isn't offered again. After each step only the
  // folder of '8', the applied revision, is left.
  for (const revision of ['8', '9', '9']) {
    service.revisions = { plain: revision };
    await vi.advanceTimersByTimeAsync(HOUR_MS);
    expect(device.getFolders()).toEqual(['8']);
  }
  expect(offers).toEqual(['plain 7', 'plain 8', 'plain 9']);
  expect((await cms.getCachedStyling())?.images.logo).toMatch(/^file:styling\/8\//);

  // Reports the built-in look, after which neither images nor a stored styling may remain.
  await cms.stylingApplied(null, true);
  expect([device.getFolders(), await cms.getStyling()]).toEqual([[], null]);
});

test('two brands at one revision keep their own images, and no revision leads out of its folder', async () => {
  const device = await bindDeviceWithFiles();
  // Used as it stands in a path, this revision would climb out of the styling folder.
  service.revisions = { plain: '../7', gold: '../7' };
  const { cms, initialized } = start();
  await initialized;
  await cms.setCustomerStyling('gold');
  await vi.advanceTimersByTimeAsync(0);

  // Neither dots nor further slashes fit this pattern. As `paths` is a set, two entries also prove
  // that the brands don't share a file.
  const inOwnFolder = expect.stringMatching(/^styling\/\w+\/\w+$/);
  expect([...device.paths]).toEqual([inOwnFolder, inOwnFolder]);
});

/**
 * Binds a device that remembers only the paths of its downloads; the folders are worked out from
 * these.
 */
async function bindDeviceWithFiles() {
  // Loading it later would take real time, which the fake clock doesn't wait for.
  await import('../platform/FilesStorage');
  const paths = new Set<string>();
  // The second part of a path names the folder: 'styling/8/logo' gives '8'.
  const getFolders = () => [...new Set([...paths].map((path) => path.split('/')[1] ?? ''))];
  const download = vi.fn(async (_url: string, path: string) => {
    paths.add(path);
    return `file:${path}`;
  });
  const removeFolder = async (folder: string) => {
    // The added slash keeps the removal of 'styling/8' from taking 'styling/80' too. A set may
    // lose entries while it is being looped over.
    for (const path of paths) if (path.startsWith(`${folder}/`)) paths.delete(path);
  };
  bindFakePlatform({ files: { download, removeFolder, listFolders: async () => getFolders() } });
  return { paths, getFolders, download };
}
