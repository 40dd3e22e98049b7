import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { MediaObject } from '../../../model/media/MediaObject';
import { MediaType } from '../../../model/media/mediaTypes';
import type { ChannelActions, WatchListAction } from '../protocol/vocabulary';
import {
  BookmarkActions,
  ContinueWatchingAction,
  ExcludeFromContinueWatching,
  Props,
  Propset,
  Relations,
  Resources,
} from '../protocol/vocabulary';
import type { Question } from '../QuorinRequest';
import { createActionQuery, createActionsQuery, createRootRelationQuery } from '../transport/documents';
import { ofProfile } from './askers';

/** Their ids are enough. */
export const getFavoriteChannels =
  (profileId: string): Question =>
  (facts) => {
    const query = { propset: Propset.None };
    return createRootRelationQuery(facts, { ...ofProfile(profileId), relationName: Relations.Favorites, query });
  };

export const changeFavoriteChannel =
  (profileId: string, channelId: string, actionName: ChannelActions): Question =>
  (facts) => {
    const channel = { resourceType: Resources.Channel, resourceId: channelId };
    return createActionQuery(facts, { ...ofProfile(profileId), ...channel, actionName });
  };

export const changeWatchList =
  (
    profileId: string,
    actionName: WatchListAction,
    resourceType: 'Title' | 'Series',
    ids: readonly string[],
  ): Question =>
  (facts) =>
    createActionsQuery(facts, { ...ofProfile(profileId), actionName, resourceType, resources: ids });

/** The media that has a position, with the actions by which installations store it, the preferred one first. */
const BOOKMARK_ACTIONS: Partial<Record<MediaType, readonly [Resources, ...BookmarkActions[]]>> = {
  [MediaType.Title]: [Resources.Title, BookmarkActions.SetPersonalBookmark, BookmarkActions.SetBookmark],
  [MediaType.Recording]: [Resources.Recording, BookmarkActions.SetPersonalBookmark, BookmarkActions.SetBookmark],
  [MediaType.Event]: [Resources.Event, BookmarkActions.SetPersonalBookmark],
};

export const setBookmark =
  (media: MediaObject, seconds: number, profileId?: string): Question =>
  (facts) => {
    const [resourceType, ...actions] = BOOKMARK_ACTIONS[media.getType()] ?? [];
    const actionName = resourceType && facts.capabilities.chooseSupportedAction(resourceType, actions);
    if (!actionName) throw notSupported(`A bookmark of a ${media.getType()}`);
    const action = { actionName, resourceType, resourceId: media.id, args: { Bookmark: seconds } };
    return createActionQuery(facts, { ...ofProfile(profileId ?? facts.profileId), ...action });
  };

export const removeFromContinueWatching =
  (media: MediaObject): Question =>
  (facts) => {
    const resourceType = media.getType();
    if (resourceType !== MediaType.Title && resourceType !== MediaType.Recording) {
      throw new MWError(MWErrorType.InvalidParameter, `Unsupported media type: ${resourceType}`);
    }
    const actionName = ContinueWatchingAction.SetContinueWatchingRestriction;
    const args = { [Props.ExcludeFromContinueWatching]: ExcludeFromContinueWatching.UntilPlayedAgain };
    const action = { actionName, resourceType, resourceId: media.id, args };
    return createActionQuery(facts, { ...ofProfile(facts.profileId), ...action });
  };
