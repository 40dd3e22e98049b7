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
import { all, any, hasCatchUp, hasContents, hasTitles, isFeature, isNotOver } from './filters';
import {
  catchUpPart,
  chosenContentsPart,
  descending,
  entitled,
  isNotExcluded,
  isRatedSuitable,
  isSuitable,
  previewsPart,
  seriesPart,
  withCatchUp,
} from './parts';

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
  (media: MediaObject, seconds: number, profileId: string): Question =>
  (facts) => {
    const [resourceType, ...actions] = BOOKMARK_ACTIONS[media.getType()] ?? [];
    const actionName = resourceType && facts.capabilities.chooseSupportedAction(resourceType, actions);
    if (!actionName) throw notSupported(`A bookmark of a ${media.getType()}`);
    const action = { actionName, resourceType, resourceId: media.id, args: { Bookmark: seconds } };
    return createActionQuery(facts, { ...ofProfile(profileId), ...action });
  };

export const removeFromContinueWatching =
  (media: MediaObject, profileId: string): Question =>
  (facts) => {
    const resourceType = media.getType();
    if (resourceType !== MediaType.Title && resourceType !== MediaType.Recording) {
      throw new MWError(MWErrorType.InvalidParameter, `Unsupported media type: ${resourceType}`);
    }
    const actionName = ContinueWatchingAction.SetContinueWatchingRestriction;
    const args = { [Props.ExcludeFromContinueWatching]: ExcludeFromContinueWatching.UntilPlayedAgain };
    const action = { actionName, resourceType, resourceId: media.id, args };
    return createActionQuery(facts, { ...ofProfile(profileId), ...action });
  };

export const getWatchList =
  (profileId: string): Question =>
  (facts) => {
    const { Event, Title } = facts.propertyLists;
    const canBeRecorded = facts.capabilities.hasProperties(Resources.Event, 'IsRecorded');
    const events = {
      props: Event.wishList,
      filter: any(isNotOver, canBeRecorded && 'IsRecorded==true', hasCatchUp),
      limit: facts.settings.watchlistEventsLimit,
    };
    const contents = chosenContentsPart(facts);
    const query = {
      props: Title.wishList,
      filter: any('ContentCount>0', 'EventCount>0'),
      Events: withCatchUp(facts, events),
      SeriesCollection: seriesPart(facts),
      Contents: { ...contents, filter: all(contents.filter, isSuitable(facts)) },
      Previews: previewsPart(facts),
    };
    return createRootRelationQuery(facts, { ...ofProfile(profileId), relationName: Relations.WishList, query });
  };

export const getSeriesOfWatchList =
  (profileId: string): Question =>
  (facts) => {
    const query = { props: facts.propertyLists.Series.personal };
    const relationName = Relations.WishListSeriesCollection;
    return createRootRelationQuery(facts, { ...ofProfile(profileId), relationName, query });
  };

/** Films that have been begun, or episodes, of which also those that were watched to their end. The latest come first. */
export const getViewedTitles =
  (kind: 'films' | 'episodes', limit: number): Question =>
  (facts) => {
    const isFilm = kind === 'films';
    const filter = all(
      hasContents,
      isFeature,
      isFilm ? 'SeriesCount==0&&IsPersonallyViewedCompletely==false' : 'SeriesCount>0',
      'PersonalBookmark>0',
      isNotExcluded(facts, Resources.Title),
      isRatedSuitable(facts),
    );
    const query = {
      props: facts.propertyLists.Title.viewedTitle,
      sort: descending(Props.LastViewDate),
      limit,
      filter,
      Contents: entitled(chosenContentsPart(facts)),
      SeriesCollection: isFilm ? undefined : seriesPart(facts),
    };
    return createRootRelationQuery(facts, {
      ...ofProfile(facts.profileId),
      relationName: Relations.ViewedTitles,
      query,
    });
  };

export const getViewedEvents =
  (limit: number): Question =>
  (facts) => {
    const { Event, Title } = facts.propertyLists;
    const events = {
      props: Event.viewedEvent,
      sort: descending(Props.LastViewDate),
      limit,
      filter: all('PersonalBookmark>0&&IsPersonallyViewedCompletely==false', hasCatchUp, hasTitles),
      Titles: {
        props: Title.titleEvent,
        filter: isRatedSuitable(facts) || undefined,
        SeriesCollection: seriesPart(facts),
      },
    };
    const query = withCatchUp(facts, events, { TstvContents: entitled(catchUpPart(facts)) });
    return createRootRelationQuery(facts, {
      ...ofProfile(facts.profileId),
      relationName: Relations.ViewedEvents,
      query,
    });
  };
