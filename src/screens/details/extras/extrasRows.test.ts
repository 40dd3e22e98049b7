// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { createTrailersRow } from './extrasRows';

it('shows the trailers of all episodes, and once what they share', () => {
  bindFakeMiddleware({ configuration: {} });
  const [ofSeason, ofSecond] = [new TitleObject('season trailer'), new TitleObject('episode trailer')];
  const first = Object.assign(new TitleObject('first'), { trailers: [ofSeason] });
  const second = Object.assign(new TitleObject('second'), { trailers: [ofSeason, ofSecond] });
  expect(createTrailersRow([first, second], () => {})?.items).toEqual([ofSeason, ofSecond]);
});
