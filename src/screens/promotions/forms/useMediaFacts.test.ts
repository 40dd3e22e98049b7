// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { game, liveEventOf } from '../../../testing/mediaRecords';
import { toPlainText } from '../../../testing/plainText';
import { renderHook } from '../../../testing/render';
import { useMediaFacts } from './useMediaFacts';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));

const hoursFromNow = (hours: number) => new Date(Date.now() + hours * HOUR_MS);

function final(isLive: boolean): MediaObject {
  const event = game();
  Object.assign(event.metadata, { competitionName: 'Cup', stadiumName: 'Arena' });
  return liveEventOf({ start: hoursFromNow(-1), end: hoursFromNow(1), event, isLive });
}

function halfWatched(): MediaObject {
  const film = Object.assign(new TitleObject('film', 'Harbour'), { bookmark: 2700 });
  Object.assign(film.metadata, { duration: 5400 });
  return film;
}

it.each([
  {
    what: 'a match that is on',
    create: () => final(true),
    source: 'Cup',
    facts: /^\d\d:\d\d · Arena/,
    left: '1 h left',
  },
  {
    what: 'a match to come',
    create: () => final(false),
    source: 'Cup',
    facts: /Today.*Arena/,
    left: undefined,
  },
  {
    what: 'a film half-watched',
    create: halfWatched,
    source: '',
    facts: /1 h 30 min/,
    left: '45 min left',
  },
])('a banner tells of $what', ({ create, source, facts, left }) => {
  bindFakeModelContext({ configuration: {} });
  const media = create();
  media.isBlocked = () => false;
  bindFakeMiddleware({ configuration: { timeFormat: 'HH:mm' } });
  const told = renderHook(() => useMediaFacts(media, false)).result.current;
  expect([toPlainText(told.source ?? ''), told.progress?.timeLeft]).toEqual([source, left]);
  expect(toPlainText(told.facts ?? '')).toMatch(facts);
});
