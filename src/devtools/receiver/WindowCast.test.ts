import { expect, it, vi } from 'vitest';
import type { CastDevice } from '../../platform/cast';
import type { CastMessage } from './castChannel';
import { openCastChannel } from './castChannel';
import { WindowCast } from './WindowCast';

const receiver: CastDevice = { id: 'tv', name: 'Living room' };

it('is connected again after a reload, hears only its own receiver, and notices when that has closed', async () => {
  const heard: CastMessage[] = [];
  const post = openCastChannel((message) => heard.push(message));
  const first = new WindowCast();
  await vi.waitFor(() => expect(heard).toMatchObject([{ command: 'report' }]));
  post({ receiver, presence: 'free' });
  await vi.waitFor(async () => expect(await first.getDevices()).toEqual([receiver]));
  await first.connectDevice('tv');
  await vi.waitFor(() => expect(heard.at(-1)).toMatchObject({ receiverId: 'tv', command: 'connect' }));

  const events: unknown[] = [];
  const reloaded = new WindowCast();
  for (const name of ['SessionResumed', 'SessionEnded', 'MediaPlaybackEnded'] as const) {
    reloaded.events.on(name, () => events.push(name));
  }
  post({ receiver: { id: 'kitchen' }, presence: 'free' });
  post({ receiver, presence: 'connected' });
  post({ receiver: { id: 'kitchen' }, event: 'MediaPlaybackEnded', values: [] });
  post({ receiver, event: 'MediaPlaybackEnded', values: [] });
  await vi.waitFor(() => expect(events).toEqual(['SessionResumed', 'MediaPlaybackEnded']));
  expect(await reloaded.getConnectedDevice()).toEqual(receiver);

  post({ receiver, presence: 'gone' });
  await vi.waitFor(() => expect(events.at(-1)).toBe('SessionEnded'));
  expect([await reloaded.getConnectedDevice(), await reloaded.getDevices()]).toEqual([undefined, [{ id: 'kitchen' }]]);
});
