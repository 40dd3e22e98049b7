import { expect, it, onTestFinished, vi } from 'vitest';
import { Configuration } from '../app/config/Configuration';
import { FakeCast } from '../platform/fake/FakeCast';
import { FakePlayer } from '../platform/fake/FakePlayer';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { NativePlaybackEvent, OutsideAction, PictureInPictureModule } from '../platform/nativePlayer';
import { PlayerType } from '../platform/nativePlayer';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { loadPlayers } from './loadPlayers';
import { NativePlaybackEventProxy } from './NativePlaybackEventProxy';
import { PlayersManager } from './PlayersManager';
import { PlayerEvent } from './playerEvents';

await loadPlayers();

function bindWindow() {
  const sent: unknown[] = [];
  let press: (action: OutsideAction) => void = () => {};
  const window: PictureInPictureModule = {
    setTrickPlay: async ({ allowPause }, state) => void sent.push({ allowPause, ...state }),
    setVideoHidden: async (isHidden) => void sent.push({ isHidden }),
    toggleWindow: async () => {},
    onAction(listener) {
      press = listener;
    },
  };
  bindFakePlatform({ player: new FakePlayer(), loadPictureInPicture: async () => window });
  return { sent, press: (action: OutsideAction) => press(action) };
}

it('tells the floating window only what has changed, also after the players have dropped their listeners', async () => {
  const { sent } = bindWindow();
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

it('does what is pressed at the floating window, but for a pause where that is not allowed', async () => {
  const { press } = bindWindow();
  bindFakeMiddleware({ configuration: new Configuration() });
  const { main } = new PlayersManager({ pictureInPictureEnabled: true });
  const changes: unknown[] = [];
  vi.spyOn(main, 'changeParameters').mockImplementation(async (change) => void changes.push(change));
  await vi.waitFor(() => {
    press('skipBackward');
    expect(changes).toEqual([{ skip: -10 }]);
  });
  press('pause');
  vi.spyOn(main, 'getPlaybackLimitations').mockReturnValue({ allowPause: false });
  press('pause');
  press('play');
  expect(changes.slice(1)).toEqual([{ playRate: 0 }, { playRate: 1 }]);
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
