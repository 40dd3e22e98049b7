import { expect, it } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import { channelOf } from '../../testing/catalogStage';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';
import { getPictureState } from './pictureState';

const free = channelOf('free', { isFast: true });
const error = new MWError(MWErrorType.PlaybackChannelNotAvailable);
const awaiting = { error, awaitsProgramme: true };
const forSale = new EventObject('match');

it.each<[string, PlaybackStatus, ChannelObject?]>([
  ['locked', { block: { blocked: true }, ...awaiting, forSale }],
  ['notBought', { ...awaiting, forSale }],
  ['gap', awaiting],
  ['gap', { block: { blocked: true }, ...awaiting }],
  ['locked', { block: { blocked: true }, ...awaiting }, channelOf('adult', { isBlocked: () => true })],
  ['failed', { error, isReady: true }, free],
  ['tuning', {}],
  ['tuning', { block: { blocked: false } }],
  ['playing', { isReady: true, awaitsProgramme: true, forSale }, free],
  ['radio', { isReady: true }, channelOf('radio', { isRadio: true })],
])('is %s with %o', (state, status, channel) => {
  expect(getPictureState(status, channel)).toBe(state);
});
