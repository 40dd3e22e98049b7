/*
 * Signs in as the demo account, finds the media by its id and opens a playback session for it
 * through the adapter's session manager. The manager and an ad service are put where the client's
 * code looks them up, before the session is created. The session ends with the test.
 */
import { onTestFinished, vi } from 'vitest';
import { boProxy } from '../../src/backoffice/core/boProxy';
import { SessionTerminationReason } from '../../src/backoffice/core/playback/playbackSessionEvents';
import { mw } from '../../src/core/mw';
import { isTitle } from '../../src/model/media/guards';
import { DeviceManager } from '../../src/platform/DeviceManager';
import { AdService } from '../../src/services/ads/adServices';
import { signedInAtOperator } from './adapterAtOperator';

/** A real playback session for a film or a channel, without a player. */
export async function playbackAtOperator(id: string) {
  const { adapter, device, log } = await signedInAtOperator({ username: 'demo', password: 'demo' });
  const manager = adapter.getPlaybackSessionManager();
  vi.spyOn(boProxy, 'playbackSessionManager', 'get').mockReturnValue(manager);
  DeviceManager.getInstance().setId(device.id);
  Object.assign(mw, { adService: new AdService() });

  const channels = await adapter.getChannels();
  // Channels are tried first; an id that none of them has is asked for as a title.
  const media = channels.find((channel) => channel.id === id) ?? (await adapter.getTitleById(id));
  // A title is played by its first content, a channel by itself. A title without contents leaves
  // nothing and throws below.
  const playable = isTitle(media) ? media.contents[0] : media;
  if (!playable) throw new Error(`${id} has nothing to play`);
  const session = await manager.createSession({ media, playable });
  // Vitest runs these hooks last registered first, so the session ends while the operator still
  // answers.
  onTestFinished(() => session.terminate(SessionTerminationReason.UserAction));
  return { request: { media, playable, session }, log };
}
