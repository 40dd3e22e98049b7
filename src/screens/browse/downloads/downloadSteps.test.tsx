// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { ContentObject } from '../../../model/media/ContentObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { DownloadStatus } from '../../../platform/downloads';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { registerPorts } from '../../../ui/frame/ports';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { tellStorageIsLow } from './downloadDialogs';
import { downloadSteps } from './downloadSteps';

const manager = {
  isAvailable: true,
  createDownloadSession: vi.fn(async () => ({})),
  startDownload: vi.fn(async () => ''),
  restartDownload: vi.fn(async () => {}),
  removeDownloads: vi.fn(async () => {}),
};

const mayTakeAway = vi.fn(async (_media: MediaObject) => true);

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  Object.assign(mw, { downloadManager: manager });
  registerPorts({ mayTakeAway: async () => mayTakeAway });
});

beforeEach(() => {
  vi.clearAllMocks();
  renderWithModals(<DialogHost />);
});

function film(id: string): TitleObject {
  const title = Object.assign(new TitleObject(id), { getPlayable: () => new ContentObject(id) });
  return Object.defineProperty(title, 'isDownloadable', { value: true });
}

const press = async (name: RegExp) => fireEvent.click(await screen.findByRole('button', { name }));

it('schedules one download for two quick presses, and another one for another film', async () => {
  await Promise.all(['a', 'a', 'b'].map((id) => downloadSteps.none.take?.(film(id))));
  expect(manager.startDownload).toHaveBeenCalledTimes(2);
});

it.each([
  [MWErrorType.DownloadTitleLimit, 'Another of your devices has this title. Delete it there, and try again.'],
  [MWErrorType.UnknownError, 'Something went wrong. Please try again.'],
])('says why nothing is downloaded after error %i, and lets the viewer try again', async (type, message) => {
  manager.createDownloadSession.mockRejectedValueOnce(new MWError(type));
  const attempt = downloadSteps.none.take?.(film('a'));
  await screen.findByText(message);
  await press(/^cancel$/i);
  await attempt;
  await downloadSteps.none.take?.(film('a'));
  expect(manager.startDownload).toHaveBeenCalledOnce();
});

it.each([
  [DownloadStatus.Failed, /download again/i, /not now/i, manager.restartDownload, 'a'],
  [DownloadStatus.InProgress, /cancel download/i, /keep/i, manager.removeDownloads, ['a']],
])('asks first what becomes of a download that is %s', async (status, yes, no, operation, subject) => {
  for (const answer of [no, yes]) {
    const step = downloadSteps[status].take?.(film('a'));
    await press(answer);
    await step;
    expect(operation.mock.calls).toEqual(answer === yes ? [[subject]] : []);
  }
});

it('cancels nothing, and asks no further, where an adult is due and none is there', async () => {
  mayTakeAway.mockResolvedValueOnce(false);
  await downloadSteps[DownloadStatus.InProgress].take?.(film('a'));
  expect(manager.removeDownloads).not.toHaveBeenCalled();
});

it('leaves a download as it is, and its button free, when a message takes the place of the question', async () => {
  const step = downloadSteps[DownloadStatus.InProgress].take?.(film('a'));
  await screen.findByRole('button', { name: /keep/i });
  await act(async () => tellStorageIsLow());
  await step;
  expect(manager.removeDownloads).not.toHaveBeenCalled();
});
