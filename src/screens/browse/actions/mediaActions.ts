import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { ExternalLink } from '../../../model/media/Content';
import type { EventObject } from '../../../model/media/EventObject';
import { isEpisode, isEvent, isLiveEvent, isSeries, isSportEvent, isTitle } from '../../../model/media/guards';
import type { LiveEventObject } from '../../../model/media/LiveEventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { MediaType } from '../../../model/media/mediaTypes';
import { getPurchaseStatus, isTitleEntitledOrCanBePurchased } from '../../../model/media/purchase';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { SportEventObject } from '../../../model/media/SportEventObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { DownloadStatus } from '../../../platform/downloads';
import { isBigScreen } from '../../../platform/flags';
import { isDownloadSupported } from '../../../playback/onDemand/DownloadUtils';

/** What an item offers. Each screen has its own buttons for them. */
export enum Action {
  /** A title, a game or a live event. */
  Watch = 0,
  /** In another application; one for all that have it. */
  WatchOn = 1,
  /** A programme, live. */
  WatchNow = 2,
  WatchRecording = 3,
  /** A pay-per-view event that is still to come. */
  Countdown = 4,
  Buy = 5,
  Rent = 6,
  PurchaseInProgress = 7,
  PurchaseUnavailable = 8,
  AddToWatchlist = 9,
  RemoveFromWatchlist = 10,
  SelectSeason = 11,
  /** A programme, from its start. */
  Restart = 12,
  /** Only callers add it. */
  Unlock = 13,
  /** The entry is a `CustomAction`. */
  Custom = 14,
  Download = 15,
  StartingDownload = 16,
  Downloading = 17,
  Downloaded = 18,
  RemovingDownload = 19,
  DownloadFailed = 20,
  SignUpSignIn = 21,
  AddToFavorites = 22,
  RemoveFromFavorites = 23,
  AddDeleteProtectedFlag = 24,
  RemoveDeleteProtectedFlag = 25,
  Share = 26,
}

/** Opens it in another application. */
export interface CustomAction {
  readonly action: Action.Custom;
  /** The name of the other application. */
  readonly label: string;
  readonly value: ExternalLink;
}

export type MediaAction = Action | CustomAction;

interface DownloadFacts {
  /** Absent while none is registered. */
  readonly id?: string;
  readonly status?: DownloadStatus;
}

interface ActionFacts {
  readonly playableRecording?: RecordingObject;
  readonly singleRecording?: RecordingObject;
  readonly download?: DownloadFacts;
  /** Of the item whose details are shown: an episode may stand within its series. */
  readonly parentMediaType?: MediaType;
  readonly extraActions?: readonly MediaAction[];
}

export function isCustomAction(entry: MediaAction): entry is CustomAction {
  return typeof entry === 'object';
}

/** In the order of the buttons, as things stand now. */
export function getMediaActions(media: MediaObject, facts: ActionFacts = {}): readonly MediaAction[] {
  const actions = [
    ...getActionsOfKind(media, facts),
    ...when(mw.customer.isAnonymous, Action.SignUpSignIn),
    ...when(mw.configuration.shareMediaEnabled, Action.Share),
    ...(facts.extraActions ?? []),
  ];
  return [...new Set(actions)];
}

function when(condition: boolean, action: MediaAction): readonly MediaAction[] {
  return condition ? [action] : [];
}

function getActionsOfKind(media: MediaObject, facts: ActionFacts): readonly MediaAction[] {
  if (isTitle(media) || isSportEvent(media)) return getOnDemandActions(media, facts);
  // A season has no details of its own.
  if (isSeries(media)) return media.getType() === MediaType.Series ? getSeriesActions(media) : [];
  if (isEvent(media)) return getEventActions(media, facts);
  return isLiveEvent(media) ? getLiveEventActions(media) : [];
}

function getOnDemandActions(media: TitleObject | SportEventObject, facts: ActionFacts): readonly MediaAction[] {
  const contents = media.contents.filter((content) => content.isAllowed());
  const links = contents.flatMap(({ externalLink }) => externalLink ?? []);
  const download = getDownloadActions(media, facts.download);
  const isPlayable = contents.some(({ externalLink }) => !externalLink) && media.isPlayAllowed();
  const isStored = facts.download?.status === DownloadStatus.Complete;
  return [
    ...(isBigScreen ? links.map(describeLink) : when(links.length > 0, Action.WatchOn)),
    ...when(isEpisode(media) && facts.parentMediaType === MediaType.Series, Action.SelectSeason),
    ...when(isPlayable || isStored || isTasterOffered(media), Action.Watch),
    ...getBuyRentActions(media),
    ...getWatchListActions(media),
    ...download,
  ];
}

function describeLink(value: ExternalLink): CustomAction {
  return { action: Action.Custom, label: value.provider, value };
}

/** Some operators let viewers try what they can't buy, and tell them then. */
function isTasterOffered(media: TitleObject | SportEventObject): boolean {
  return isTitle(media) && mw.configuration.watchNotEntitledContentEnabled && !isTitleEntitledOrCanBePurchased(media);
}

function getSeriesActions(series: SeriesObject): readonly MediaAction[] {
  return [...when(series.seasons.length > 0, Action.SelectSeason), ...getWatchListActions(series)];
}

function getLiveEventActions(liveEvent: LiveEventObject): readonly MediaAction[] {
  return [...when(liveEvent.isNow && liveEvent.isPlayAllowed(), Action.Watch), ...getWatchListActions(liveEvent)];
}

function getEventActions(event: EventObject, facts: ActionFacts): readonly MediaAction[] {
  const isInSeries = isEpisode(event.title) && facts.parentMediaType === MediaType.Series;
  return [
    ...when(isInSeries, Action.SelectSeason),
    ...(event.isPPV ? getPayPerViewActions(event) : getProgrammeActions(event, facts)),
    ...getWatchListActions(event),
  ];
}

function getProgrammeActions(event: EventObject, facts: ActionFacts): readonly MediaAction[] {
  const { playableRecording, singleRecording } = facts;
  const isSubscribed = mw.catalog.getChannelById(event.channelId)?.isSubscribed ?? false;
  const isWatchable = isSubscribed && mw.catalog.isChannelEntitled(event.channelId);
  const actions = [
    ...when(playableRecording !== undefined, Action.WatchRecording),
    ...when(isWatchable && event.isNow, Action.WatchNow),
    ...when(!playableRecording && event.hasTstv, Action.Restart),
  ];
  if (singleRecording && mw.configuration.isKeepFromExpiringEnabled) {
    const { isDeleteProtected } = singleRecording;
    actions.push(isDeleteProtected ? Action.RemoveDeleteProtectedFlag : Action.AddDeleteProtectedFlag);
  }
  return actions;
}

function getPayPerViewActions(event: EventObject): readonly MediaAction[] {
  if (event.isEntitled) return [...when(event.isFuture, Action.Countdown), ...when(event.isNow, Action.WatchNow)];
  const purchases = getBuyRentActions(event);
  if (purchases.length > 0) return purchases;
  if (event.isInBuyWindow) Log.warn('MediaDetailUtils', "Products error - can't create purchase buttons");
  return [Action.PurchaseUnavailable];
}

function getBuyRentActions(media: MediaObject): readonly MediaAction[] {
  const { buyable, rentable, purchaseInProgress } = getPurchaseStatus(media);
  return [
    ...when(buyable, Action.Buy),
    ...when(rentable, Action.Rent),
    ...when(purchaseInProgress, Action.PurchaseInProgress),
  ];
}

export function getWatchListActions(media: MediaObject): readonly MediaAction[] {
  if (!media.isAllowedOnWatchList()) return [];
  return [media.isOnWatchList ? Action.RemoveFromWatchlist : Action.AddToWatchlist];
}

export function getFavoritesActions(channelId: string): readonly MediaAction[] {
  if (!mw.configuration.favoriteChannelsSupported) return [];
  const isFavorite = mw.catalog.getChannelById(channelId)?.isFavorite;
  return [isFavorite ? Action.RemoveFromFavorites : Action.AddToFavorites];
}

const DOWNLOAD_ACTIONS: Readonly<Record<DownloadStatus, Action>> = {
  [DownloadStatus.Registered]: Action.Downloading,
  [DownloadStatus.InProgress]: Action.Downloading,
  [DownloadStatus.Downloaded]: Action.Downloading,
  [DownloadStatus.Complete]: Action.Downloaded,
  [DownloadStatus.Failed]: Action.DownloadFailed,
  [DownloadStatus.Removing]: Action.RemovingDownload,
};

function getDownloadActions(media: MediaObject, { id, status }: DownloadFacts = {}): readonly MediaAction[] {
  if (!isDownloadSupported(media)) return [];
  if (id === undefined) return [status === DownloadStatus.InProgress ? Action.StartingDownload : Action.Download];
  return status ? [DOWNLOAD_ACTIONS[status]] : [];
}
