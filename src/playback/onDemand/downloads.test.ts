import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { DownloadObject } from '../../model/downloads/DownloadObject';
import { MediaType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { DownloadStatus } from '../../platform/downloads';
import { ScriptedDownloads } from '../../platform/fake/ScriptedDownloads';
import { platformServices } from '../../platform/platformServices';
import { DownloadManager } from '../../services/downloads/DownloadManager';
import { storedDownload } from '../../testing/downloadRecords';
import { playable, setUpOnDemand } from '../../testing/onDemandStage';
import { scheduleDownload } from './DownloadUtils';

const download = (approved = true) =>
  new DownloadObject(storedDownload({ id: 'd1', status: DownloadStatus.Downloaded }, { approved }));
const film = (value = true) => Object.defineProperty(playable(new TitleObject('film')), 'isDownloadable', { value });

function setUp(isDownloadEnabled = true) {
  const stage = setUpOnDemand({ settings: { isDownloadEnabled } });
  Object.assign(platformServices, { downloads: new ScriptedDownloads() });
  Object.assign(mw, { downloadManager: new DownloadManager() });
  return stage;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  { what: 'a title from its download', source: film, held: download(), url: 'download://d1', tickets: 0, saves: 1 },
  {
    what: 'a title that may not be streamed from its download',
    source: () => film(false),
    held: download(),
    url: 'download://d1',
    tickets: 0,
    saves: 1,
  },
  {
    what: 'the trailer of a downloaded title, whose id it has',
    source: () => Object.assign(film(), { getType: () => MediaType.EmbeddedTrailer, isTrailer: true }),
    held: download(),
    url: 'film',
    tickets: 1,
    saves: 0,
  },
  { what: 'a title past an unfinished one', source: film, held: download(false), url: 'film', tickets: 1, saves: 1 },
  { what: 'a title that has none', source: film, held: undefined, url: 'film', tickets: 1, saves: 1 },
  { what: 'a download by itself', source: download, held: undefined, url: 'download://d1', tickets: 0, saves: 1 },
])('plays $what', async ({ source, held, url, tickets, saves }) => {
  const { start, stop, native, backOffice, saved } = setUp();
  if (held) vi.spyOn(mw.downloadManager, 'findDownload').mockReturnValue(held);
  await start(source());
  await stop();
  expect([native.startedUrls, backOffice.tickets.length, saved.length]).toEqual([[url], tickets, saves]);
});

it('hides a locked title that was started past the PIN', async () => {
  const { start, native } = setUp();
  vi.spyOn(mw.downloadManager, 'findDownload').mockReturnValue(download());
  await start(Object.assign(film(), { isBlocked: () => true }));
  expect([native.url, native.isHidden, native.isMuted]).toEqual(['download://d1', true, true]);
});

it.each([
  [true, undefined, 'no media'],
  [true, film(false), 'download not supported for media: film'],
  [false, film(), 'download not supported for media: film'],
  [true, Object.assign(film(), { getPlayable: () => undefined }), 'no playable'],
])('refuses to schedule a download (%#)', async (isEnabled, media, reason) => {
  setUp(isEnabled);
  const refusal = { type: MWErrorType.InvalidParameter, message: `scheduleDownload: ${reason}` };
  await expect(scheduleDownload(media)).rejects.toMatchObject(refusal);
});

it('starts a download in its session, with no track chosen', async () => {
  setUp();
  vi.spyOn(mw.downloadManager, 'createDownloadSession').mockImplementation(async (request) => ({
    ...request,
    id: '7',
    asset: { url: '' },
  }));
  vi.spyOn(mw.downloadManager, 'startDownload').mockImplementation(
    async ({ id, media }, { audioTracks }) => `${id} ${media.id} ${audioTracks.currentTrack}`,
  );
  expect(await scheduleDownload(film())).toBe('7 film -1');
});
