import { expect, it, onTestFinished } from 'vitest';
import { DownloadObject } from '../../model/downloads/DownloadObject';
import { ChromecastConnectionState } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { DownloadStatus } from '../../platform/downloads';
import { storedDownload } from '../../testing/downloadRecords';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import type { CastSession } from '../player/cast/CastSession';
import { noCast } from '../player/cast/cast';
import { linkCastSession } from '../player/cast/castLink';
import { preferDownload } from './preferDownload';

const { Connected, Disconnected } = ChromecastConnectionState;

it.each([
  { receiver: Disconnected, isStreamable: true, isLocal: true },
  { receiver: Connected, isStreamable: true, isLocal: false },
  { receiver: Connected, isStreamable: false, isLocal: true },
])('plays a stored film from the device, unless a receiver can: $isLocal', ({ receiver, isStreamable, isLocal }) => {
  const download = new DownloadObject(storedDownload({ status: DownloadStatus.Downloaded }, { approved: true }));
  bindFakeMiddleware({ downloadManager: { findDownload: () => download } });
  const cast = { ...noCast, connectionState: { current: receiver, previous: Disconnected } };
  onTestFinished(linkCastSession({ getValue: () => cast, on: () => () => {} } as Partial<CastSession> as CastSession));
  const film = Object.assign(new TitleObject('film'), { isPlayAllowed: () => isStreamable });
  expect(preferDownload({ media: film }).media).toBe(isLocal ? download : film);
});
