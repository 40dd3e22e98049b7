import { beforeEach, expect, it } from 'vitest';
import { ContentObject } from '../../../model/media/ContentObject';
import { EventObject } from '../../../model/media/EventObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { allowUntil } from '../../../testing/mediaRecords';
import { findSources } from './findSources';

const [a, b] = ['a', 'b'].map((id) => new EventObject(id)) as [EventObject, EventObject];
const forbidden = new ContentObject('');

beforeEach(() => bindFakeModelContext({}));

function episodeWith(fields: Partial<TitleObject>, type = TitleType.UNKNOWN): TitleObject {
  return Object.assign(new TitleObject('episode', '', type), fields);
}

it.each<[string, TitleObject, string[]]>([
  ['on demand alone, whatever the list knows of the right', episodeWith({ contents: [forbidden] }), []],
  [
    'that the viewer has a right to',
    episodeWith({ contents: [allowUntil(Date.now() + 1e6, new ContentObject(''))], events: [a] }),
    [],
  ],
  ['without a right, and on air', episodeWith({ contents: [forbidden], events: [a] }), ['episode', 'a']],
  ['that is only on air', episodeWith({ events: [a, b] }), ['a', 'b']],
  ['that was only on air', episodeWith({}, TitleType.EPG), ['episode']],
])('has the viewer choose for an episode %s', (_, episode, ids) => {
  expect(findSources(episode).map(({ id }) => id)).toEqual(ids);
});
