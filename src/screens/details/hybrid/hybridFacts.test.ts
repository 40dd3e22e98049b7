import { beforeAll, expect, it } from 'vitest';
import { DAY_MS } from '../../../core/time';
import { t } from '../../../i18n/i18n';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import { BaseMetadata, Credits } from '../../../model/media/metadata';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, episodeOf, recordingOf } from '../../../testing/mediaRecords';
import { toPlainText } from '../../../testing/plainText';
import { describeRecording, getAdditionalFacts, getHeading } from './hybridFacts';

beforeAll(async () => {
  bindFakeModelContext();
  await loadAllTexts().then(loadFallbackTranslation);
});

const bind = ({
  hideEpisodeMetadata = false,
  retentionWindow,
}: {
  hideEpisodeMetadata?: boolean;
  retentionWindow?: number;
}) => bindFakeMiddleware({ configuration: { hideEpisodeMetadata }, customer: { retentionWindow } });

it.each([
  {
    retentionWindow: 30,
    guardTimeStart: 0.5,
    guardTimeEnd: 2,
    text: 'Expires in 3 days · Recording starts 30 s earlier · Recording ends 2 min later',
  },
  { retentionWindow: 30, text: 'Expires in 3 days' },
  { guardTimeEnd: 15, text: 'Recording ends 15 min later' },
  { text: '' },
])('says of a recording "$text"', ({ retentionWindow, text, ...guardTimes }) => {
  bind({ retentionWindow });
  const expiryDate = new Date(Date.now() + 3.5 * DAY_MS);
  expect(toPlainText(describeRecording(recordingOf({ expiryDate, ...guardTimes }), t))).toBe(text);
});

it.each([
  [false, { title: 'Harbour', subtitle: 'S02 E05 - Pilot' }],
  [true, { title: 'Harbour', subtitle: 'Pilot' }],
])('names an episode below its series; its number is hidden: %s', (hideEpisodeMetadata, heading) => {
  bind({ hideEpisodeMetadata });
  expect(getHeading(airingOf(episodeOf()))).toEqual(heading);
});

it('keeps back the name of a locked episode where an operator hides what is locked', () => {
  const episode = Object.assign(airingOf(episodeOf()), { isBlocked: () => true });
  bindFakeMiddleware({ configuration: { hideEpisodeMetadata: false, lockedItemsHidden: true } });
  expect(getHeading(episode)).toEqual({ title: 'Harbour', subtitle: 'S02 E05 - Locked' });
});

it('lists only what is known', () => {
  const film = new TitleObject();
  expect(getAdditionalFacts(film, t)).toEqual([]);
  const metadata = Object.assign(new BaseMetadata(), {
    originalAirDate: new Date(Date.UTC(2019, 2, 5)),
    actors: [new Credits('Romi', 'Sorrentz'), new Credits('', 'Brennick')],
  });
  expect(getAdditionalFacts(Object.assign(film, { metadata }), t)).toEqual([
    ['First aired', 'March 5, 2019'],
    ['Cast and crew', 'Romi Sorrentz, Brennick'],
  ]);
});
