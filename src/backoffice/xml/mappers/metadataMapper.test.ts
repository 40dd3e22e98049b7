import { expect, it } from 'vitest';
import { PCType } from '../../../model/parental/ratings';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { ratingsFromJson } from './metadataMapper';

it.each([
  { parentalControlPolicy: PCType.RatingsBased, counting: [{ authority: 'Board', value: 'R', minimumAge: -1 }] },
  { parentalControlPolicy: PCType.AgeBased, counting: [] },
])('of a rating without an age, $parentalControlPolicy control takes $counting', (example) => {
  const { parentalControlPolicy, counting } = example;
  bindFakeModelContext({ configuration: { parentalControlPolicy } });
  expect(ratingsFromJson({ Ratings: { Rating: [{ authority: 'Board', value: 'R' }] } })).toMatchObject(counting);
});
