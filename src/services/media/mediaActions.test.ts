/*
 * Checks the helpers for viewer lists, media lookups and pictures against a fake middleware, where
 * each test binds only the parts its calls need. Changes of a list must end in a log entry instead
 * of a rejection, while a lookup lets through any failure it has no answer for. The picture test
 * reads the request back from the address it gets.
 */
import { expect, it, vi } from 'vitest';
import { Configuration } from '../../app/config/Configuration';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { ProfileType } from '../../model/account/profile';
import { ChannelObject } from '../../model/media/ChannelObject';
import { captureLog } from '../../testing/captureLog';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { episodeOf, game, recordingOf } from '../../testing/mediaRecords';
import { Profile } from '../profile/Profile';
import { getFullMedia, getMillisecondsToEndOfCurrentEvent } from './mediaLookups';
import { getPictureUrl } from './mediaPictures';
import { addToFavorites, addToWatchList, removeFromWatchList, toggleDeleteProtectedFlag } from './viewerLists';

const channel = new ChannelObject('one', 'One', '', 1);

it('logs a change of a list that fails, and does not pass the failure on', async () => {
  const logged = captureLog();
  bindFakeMiddleware({ configuration: new Configuration() });
  const currentProfile = new Profile({ id: '', name: '', type: ProfileType.Main });
  const refusal = new MWError(MWErrorType.HttpTimeout);
  // Replaced on this one profile, which the fake customer hands out below, so the failure arises
  // inside the profile's own call.
  const remove = vi.spyOn(currentProfile, 'removeFromWatchList').mockRejectedValue(refusal);
  vi.spyOn(currentProfile, 'addFavoriteChannel').mockRejectedValue(refusal);
  const updateRecording = vi.fn().mockRejectedValue(refusal);
  bindFakeMiddleware({
    customer: { currentProfile, getCurrentProfile: () => currentProfile },
    pvr: { updateRecording },
  });
  // The recording starts out protected, so toggling has to ask for false.
  const [match, recording] = [game(), recordingOf({ isDeleteProtected: true })];

  // Promise.all rejects as soon as one of them does, so getting past this line shows that all
  // three failures were held back.
  await Promise.all([removeFromWatchList(match), addToFavorites(channel), toggleDeleteProtectedFlag(recording)]);
  bindFakeMiddleware({ customer: { currentProfile: null } });
  await addToWatchList(match);

  expect(remove).toHaveBeenCalledWith([match]);
  expect(updateRecording).toHaveBeenCalledWith(recording, { isDeleteProtected: false });
  // The s flag lets the dots run across line breaks, and the pattern also fixes the order of the
  // three entries.
  expect(logged()).toMatch(/Failed to remove media Sport "game".*Failed to add channel one.*isDeleteProtected flag/s);
  expect(logged()).toContain('there is no current profile');
});

it('fetches a title anew from its own vendor, and leaves a channel as it is', async () => {
  const getTitleById = vi.fn(async () => episodeOf());
  bindFakeMiddleware({ catalog: { getTitleById } });
  await getFullMedia(Object.assign(episodeOf(), { vendor: 'second' }));
  expect(getTitleById).toHaveBeenCalledWith('episode', { vendor: 'second' });
  // toBe compares identity: the same object comes back, not a copy.
  expect(await getFullMedia(channel)).toBe(channel);
});

it('has no time to the end of an event in a gap of the guide, but passes other failures on', async () => {
  const getCurrentEvent = vi.fn().mockRejectedValue(new MWError(MWErrorType.HttpTimeout));
  // Used up by the first call; the second one meets the timeout set above.
  getCurrentEvent.mockRejectedValueOnce(new MWError(MWErrorType.EPGEventNotFound));
  bindFakeMiddleware({ catalog: { getCurrentEvent } });
  expect(await getMillisecondsToEndOfCurrentEvent(channel)).toBeUndefined();
  await expect(getMillisecondsToEndOfCurrentEvent(channel)).rejects.toMatchObject({ type: MWErrorType.HttpTimeout });
});

it('asks for the picture of the orientation of its place', () => {
  // The fake puts type and mode into the address, so the result shows what was asked for. The
  // channel gets no address.
  bindFakeMiddleware({
    catalog: { getPictureUrl: ({ media, type, mode }) => (media === channel ? '' : `${type} ${mode}`) },
  });
  // A square place counts as horizontal; with 2 by 3 the height wins and the picture is vertical.
  expect(getPictureUrl(game(), { width: 2, height: 2 })).toEqual({ uri: 'horizontal fit' });
  expect(getPictureUrl(game(), { width: 2, height: 3 })).toEqual({ uri: 'vertical fit' });
  expect(getPictureUrl(channel, { width: 2, height: 2 })).toBeNull();
});
