import { expect, it } from 'vitest';
import { channelOf } from '../../../testing/catalogStage';
import { findChannelByNumber } from './findChannelByNumber';

const channels = [1, 5, 9].map((lcn) => channelOf(String(lcn), { lcn }));

it.each([
  { typed: 5, found: 5 },
  { typed: 3, found: 5 },
  { typed: 2, found: 1 },
  { typed: 0, found: 1 },
  { typed: 100, found: 9 },
])('the number $typed leads to the channel $found', ({ typed, found }) => {
  expect(findChannelByNumber(channels, typed)?.lcn).toBe(found);
});
