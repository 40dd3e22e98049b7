import { expect, it } from 'vitest';
import { EventObject } from '../model/media/EventObject';
import type { MediaObject } from '../model/media/MediaObject';
import { TitleObject } from '../model/media/TitleObject';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { bindFakeModelContext } from '../testing/fakeModelContext';
import { PlayerEvent } from './playerEvents';
import { validateMedia } from './validateMedia';

const GONE = [PlayerEvent.Error, 'stop'];

it.each([
  ['stops a title that is not playable any more', 'title', false, false, GONE],
  ['leaves a playable title', 'title', true, false, []],
  ['leaves what has taken its place during the lookup', 'title', false, true, []],
  ['stops a playable programme whose channel has gone', 'event', true, false, GONE],
])('%s', async (_, kind, isPlayable, movesOn, expected) => {
  bindFakeModelContext({});
  let current: MediaObject =
    kind === 'title' ? new TitleObject('old') : new EventObject('old', '', undefined, new Date(0), new Date(1));
  const lookUp = async () => {
    if (movesOn) current = new TitleObject('new');
    return { getPlayable: () => (isPlayable ? {} : undefined) } as never;
  };
  bindFakeMiddleware({ catalog: { getTitleById: lookUp, getEventById: lookUp, getChannelById: () => undefined } });
  const calls: unknown[] = [];
  await validateMedia({
    getCurrentMedia: () => current,
    stop: async () => void calls.push('stop'),
    notify: (name, ..._values) => void calls.push(name),
  });
  expect(calls).toEqual(expected);
});
