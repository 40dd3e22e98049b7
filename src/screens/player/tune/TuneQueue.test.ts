import { expect, it, vi } from 'vitest';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { TuneQueue } from './TuneQueue';
import type { TuneRequestParameters } from './TuneRequest';
import { TuneRequestState } from './TuneRequest';

const { Accepted, Completed, Rejected, UnavailableByPolicy } = TuneRequestState;
const { Zapper, Floater, Epg, DynamicTile } = PlayerViews;

const channelOf = (id: string) => new ChannelObject(id, id, '', 1);
const turn = () => new Promise((resolve) => setTimeout(resolve));

interface Scene {
  readonly watching: MediaObject;
  readonly view: PlayerViews;
  readonly isPCBlocked: boolean;
}

/** A player whose starts end when the test says so. */
function setUp({ watching, view = Zapper, isPCBlocked = false }: Partial<Scene> = {}) {
  const calls: string[] = [];
  const starts: ReturnType<typeof createDelegatedPromise<void>>[] = [];
  const note =
    (name: string) =>
    async (...values: unknown[]) =>
      void calls.push([name, ...values.filter((value) => typeof value !== 'object')].join(' '));
  const player = {
    start: (_: number, media: unknown) => {
      calls.push(`start ${(media as MediaObject).id}`);
      const start = createDelegatedPromise<void>();
      starts.push(start);
      return start.promise;
    },
    stop: note('stop'),
    restart: vi.fn(note('restart')),
    switchPlayerView: note('switch'),
    changeParameters: note('change'),
    isPlayerInitialized: () => watching !== undefined,
    getCurrentMedia: () => watching,
    getPlayerViewId: () => view,
    playbackStartTime: new Date(),
    isPCBlocked,
  };
  const manager = new TuneQueue(() => player);
  const seen: string[] = [];
  const tune = (media: MediaObject, parameters?: TuneRequestParameters, playerView = Zapper) =>
    manager.tune(media, playerView, parameters, (state, _, error) =>
      seen.push(`${media.id} ${state}${error ? ' with an error' : ''}`),
    );
  return { manager, player, calls, starts, seen, tune };
}

it('starts the newest of several, and gives up what is on its way', async () => {
  const { manager, calls, starts, seen, tune } = setUp();
  for (const id of ['a', 'b', 'c']) tune(channelOf(id));
  let isIdle = false;
  void manager.awaitPendingTunes().then(() => {
    isIdle = true;
  });
  await turn();
  expect([calls, isIdle]).toEqual([['start a', 'start c'], false]);
  tune(channelOf('c'));
  starts[1]?.delegate.resolve();
  await turn();
  const states = ['a Accepted', 'b Accepted', 'c Accepted', 'a Completed with an error', 'c Rejected', 'c Completed'];
  expect([seen, isIdle, manager.tuning]).toEqual([states, true, false]);
});

const a = channelOf('a');

it.each([
  { what: 'in another view', parameters: {}, view: Epg, calls: ['switch 4', 'change'] },
  { what: 'in the same view', parameters: {}, view: Zapper, calls: ['change'] },
  { what: 'that shall start anew', parameters: { retune: true }, view: Zapper, calls: ['start a'] },
  { what: 'that shall begin anew', parameters: { restart: true }, view: Zapper, calls: ['restart'] },
  { what: 'as a silent preview', parameters: {}, view: DynamicTile, calls: ['switch 4', 'change'] },
  { what: 'behind a lock', parameters: {}, view: Epg, isPCBlocked: true, calls: ['start a'] },
])('takes over the channel that plays $what', async ({ parameters, calls, ...scene }) => {
  const stage = setUp({ watching: a, ...scene });
  stage.tune(a, parameters);
  await turn();
  expect(stage.calls).toEqual(calls);
});

it('stops in the new place what was on its way to the old one', async () => {
  const { manager, calls, tune } = setUp();
  tune(a);
  tune(channelOf('b'));
  void manager.switchView(Zapper, Floater);
  void manager.stop(Floater);
  await turn();
  expect(calls).toEqual(['start a', 'switch 2', 'stop UserAction 2']);
});

it('ends a failure with its error, and a channel that a policy withholds by stopping', async () => {
  const { player, calls, seen, tune, manager } = setUp({ watching: a });
  player.restart.mockRejectedValue(new Error('no'));
  tune(a, { restart: true });
  await manager.awaitPendingTunes();
  tune(Object.assign(channelOf('b'), { isAvailableByPolicy: false }), { retune: true });
  await manager.awaitPendingTunes();
  expect(seen).toEqual([`a ${Accepted}`, `a ${Completed} with an error`, `b ${Accepted}`, `b ${UnavailableByPolicy}`]);
  expect(calls).toEqual(['stop']);
});

it('starts again what is asked for again right after its stop, and nothing that waited in the stopped view', async () => {
  const { manager, calls, seen, tune } = setUp();
  tune(a);
  tune(a, { retune: true });
  void manager.stop(Zapper);
  tune(a);
  await turn();
  expect(calls).toEqual(['start a', 'start a']);
  expect(seen).not.toContain(`a ${Rejected}`);

  tune(channelOf('b'), {}, Epg);
  void manager.stop(Zapper);
  await turn();
  expect(calls.at(-1)).toBe('start b');
});
