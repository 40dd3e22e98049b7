import { expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { PlayableType } from '../../../model/media/mediaTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { PlaybackSession } from './PlaybackSession';
import type { PlaybackRequest, RenewalRequest } from './PlaybackSessionManager';
import { PlaybackSessionManager } from './PlaybackSessionManager';

class Manager extends PlaybackSessionManager {
  override createInformativeSessions = async () => new PlaybackSession('informative', []);
  renewPlaybackSession = async ({ session }: RenewalRequest) => session;
  protected createPlaybackSession = async () => new PlaybackSession('from the back office', []);
}

function requestFor(url: string, type: PlayableType): PlaybackRequest {
  return { playable: { getUrl: () => url, getPlayableType: () => type } } as PlaybackRequest;
}

it.each([
  { url: '', type: PlayableType.Channel, isInformative: true, id: 'from the back office' },
  { url: 'own.mpd', type: PlayableType.Channel, isInformative: true, id: 'informative' },
  { url: 'own.mpd', type: PlayableType.Channel, isInformative: false, id: 'own.mpd' },
  { url: 'own.mpd', type: PlayableType.Content, isInformative: true, id: 'own.mpd' },
])('makes the session "$id" (case %#), and always asks for a fallback', async ({ url, type, isInformative, id }) => {
  bindFakeMiddleware({ configuration: { playback5jInformativeSessionsEnabled: isInformative } });
  expect((await new Manager().createSession(requestFor(url, type))).id).toBe(id);
  expect((await new Manager().createFallbackSession(requestFor(url, type))).id).toBe('from the back office');
});

it("holds a playable's own address as its only asset", async () => {
  const session = await new Manager().createFakePlaybackSession(requestFor('own.mpd', PlayableType.Channel));
  expect(session.getCurrentAsset()).toEqual({ url: 'own.mpd' });
  expect(() => session.getAsset(1)).toThrow(expect.objectContaining({ type: MWErrorType.PlaybackSessionNoAsset }));
});
