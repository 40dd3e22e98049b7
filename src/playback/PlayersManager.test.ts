import { expect, it, onTestFinished, vi } from 'vitest';
import { FakeCast } from '../platform/fake/FakeCast';
import { FakePlayer } from '../platform/fake/FakePlayer';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { NativePlaybackEvent, PictureInPictureModule } from '../platform/nativePlayer';
import { PlayerType } from '../platform/nativePlayer';
import { loadPlayers } from './loadPlayers';
import { NativePlaybackEventProxy } from './NativePlaybackEventProxy';
import { PlayersManager } from './PlayersManager';
import { PlayerEvent } from './playerEvents';

await loadPlayers();

it('tells the floating window only what has changed, also after the players have dropped their listeners', async () => {
  const sent: unknown[] = [];
  const pictureInPicture: PictureInPictureModule = {
    setTrickPlay: async ({ allowPause }, { playRate }) => void sent.push({ allowPause, playRate }),
    setVideoHidden: async (isHidden) => void sent.push({ isHidden }),
  };
  bindFakePlatform({ player: new FakePlayer(), pictureInPicture });
  const players = new PlayersManager({ pictureInPictureEnabled: true });
  const { main } = players;
  await players.uninitialize();
  sent.length = 0;

  main.notify(PlayerEvent.ParametersChanged, { playRate: 1, volume: 1 });
  main.notify(PlayerEvent.ParametersChanged, { playRate: 1, volume: 0.5 });
  main.notify(PlayerEvent.PlaybackLimitationsChanged, { allowPause: true });
  main.notify(PlayerEvent.VideoHidden, true);
  expect(sent).toMatchObject([{ allowPause: false, playRate: 1 }, { allowPause: true }, { isHidden: true }]);
});

it('goes through with a teardown in which the main player and the cast sender fail', async () => {
  const cast = new FakeCast();
  const teardown = vi.spyOn(cast, 'teardown').mockRejectedValue(new Error('gone'));
  bindFakePlatform({ player: new FakePlayer(), cast });
  const players = new PlayersManager({ pictureInPictureEnabled: true });
  vi.spyOn(players.main, 'stop').mockRejectedValue(new Error('stuck'));
  for (const player of [players.main, players.audio]) player.on(PlayerEvent.Ready, () => {});
  await players.uninitialize();

  expect([players.main, players.audio].map((player) => player.hasListeners(PlayerEvent.Ready))).toEqual([false, false]);
  expect(teardown).toHaveBeenCalledOnce();
});

it('hands a native event to the player that it names, and drops it when there is none', () => {
  const { player: native } = bindFakePlatform({ player: new FakePlayer() });
  const subscribe = vi.spyOn(native, 'onPlaybackEvent');
  const proxy = NativePlaybackEventProxy.getInstance();
  onTestFinished(() => proxy.uninitialize());
  const send = (playerType: string) =>
    subscribe.mock.lastCall?.[0]({ playerType, streamId: 1, eventType: 'buffering' } as NativePlaybackEvent);
  const players = new PlayersManager();
  const receivers: PlayerType[] = [];
  for (const player of [players.main, players.audio]) {
    vi.spyOn(player, 'handleEvent').mockImplementation(() => void receivers.push(player.playerType));
  }

  send('main');
  proxy.setPlayers(players);
  for (const playerType of ['audio', 'pictureInPicture', 'main']) send(playerType);
  expect(receivers).toEqual([PlayerType.AUDIO, PlayerType.MAIN]);
});
