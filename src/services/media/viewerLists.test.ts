/*
 * Checks that the helpers for the viewer's lists turn a failure into false and a log entry. The
 * profile and the recorder calls are made to reject with one and the same error, and at the end
 * the profile is taken away altogether.
 */
import { expect, it, vi } from 'vitest';
import { Configuration } from '../../app/config/Configuration';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { ProfileType } from '../../model/account/profile';
import { ChannelObject } from '../../model/media/ChannelObject';
import { captureLog } from '../../testing/captureLog';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { game, recordingOf } from '../../testing/mediaRecords';
import { Profile } from '../profile/Profile';
import { addToFavorites, addToWatchList, removeFromWatchList, toggleDeleteProtectedFlag } from './viewerLists';

const channel = new ChannelObject('one', 'One', '', 1);

it('logs a change of a list that fails, and does not pass the failure on', async () => {
  const logged = captureLog();
  bindFakeMiddleware({ configuration: new Configuration() });
  const currentProfile = new Profile({ id: '', name: '', type: ProfileType.Main });
  const refusal = new MWError(MWErrorType.HttpTimeout);
  // Kept in a variable, since the test later checks that the media is passed on as a list of one.
  const remove = vi.spyOn(currentProfile, 'removeFromWatchList').mockRejectedValue(refusal);
  vi.spyOn(currentProfile, 'addFavoriteChannel').mockRejectedValue(refusal);
  const updateRecording = vi.fn().mockRejectedValue(refusal);
  bindFakeMiddleware({
    customer: { currentProfile, getCurrentProfile: () => currentProfile },
    pvr: { updateRecording },
  });
  const [match, recording] = [game(), recordingOf({ isDeleteProtected: true })];

  const changes = [removeFromWatchList(match), addToFavorites(channel), toggleDeleteProtectedFlag(recording)];
  // A single rejection would make Promise.all reject, so this proves both the results and that no
  // failure gets out.
  expect(await Promise.all(changes)).toEqual([false, false, false]);
  // Without a profile there is nothing to call, yet the answer is again false, with a log entry of
  // its own.
  bindFakeMiddleware({ customer: { currentProfile: null } });
  expect(await addToWatchList(match)).toBe(false);

  expect(remove).toHaveBeenCalledWith([match]);
  expect(updateRecording).toHaveBeenCalledWith(recording, { isDeleteProtected: false });
  // The entries must come in the order of the calls; the s flag lets the pattern span several
  // lines.
  expect(logged()).toMatch(/Failed to remove media Sport "game".*Failed to add channel one.*isDeleteProtected flag/s);
  expect(logged()).toContain('there is no current profile');
});
