import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import {
  isEvent,
  isLiveEvent,
  isSeries,
  isSeriesRecording,
  isSingleRecording,
  isSportEvent,
  isTitle,
} from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { getMediaRatingValue } from '../../../model/parental/parentalControl';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { isMobile } from '../../../platform/flags';
import { findOwnRecording } from '../../../services/pvr/recordingStates';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MediaIcons, MediaIconsOptions, MediaTag } from './tags';
import { availableTileIcons, defaultTileTags, TagTypes, timeTags } from './tags';

export interface TileIcons {
  /** Over the picture. */
  readonly posterTags: readonly MediaTag[];
  /** Beside the title. */
  readonly mainMediaIcons: MediaIcons;
}

/** In the order of their importance: where there is little room, the first that apply are shown. */
type Candidates<Type> = readonly (readonly [type: Type, applies: boolean | undefined])[];

/** What a tile shows, and where. */
export function getTileIcons(media: MediaObject, options?: MediaIconsOptions): TileIcons {
  // The title of a programme stands for all its airings, whichever of them the guide knows.
  const nowLiveEvent = isEvent(media) && media.isNow;
  const { tags, icons } = prepareMediaIcons(media, { nowLiveEvent, ...options });
  const areTimesOnPoster = isLiveEvent(media) ? mw.configuration.PositionOfLiveLabel === 'top' : isMobile;
  const isOnPoster = ({ type }: MediaTag) => type === TagTypes.TvPlus || (areTimesOnPoster && timeTags.includes(type));
  return {
    posterTags: tags.filter(isOnPoster),
    mainMediaIcons: { tags: tags.filter((tag) => !isOnPoster(tag)), icons },
  };
}

/** For a programme in the guide or the player: it tells first what is to be paid, and whether it is recorded. */
export function prepareEventIcons(event: EventObject | undefined, options: MediaIconsOptions = {}): MediaIcons {
  if (!event) return { tags: [], icons: [] };
  const { nowLiveEvent = event.isNow, blocked } = options;
  return choose(
    [...getPayPerViewTags(event), ...getTimeTags(event, nowLiveEvent)],
    [
      [IconType.ParentalControl, blocked],
      [IconType.Check, event.isOnWatchList],
      ...getRecordingIcons(event),
      [IconType.Restart, event.hasTstv],
    ],
    options,
  );
}

/** Of all that, the one thing that tells most: for a list whose lines are short. */
export function prepareEventMark(event: EventObject, options: MediaIconsOptions): MediaIcons {
  const { tags, icons } = prepareEventIcons(event, { ...options, maxTags: 1, maxIcons: 1 });
  // Most of what is on can be started over.
  const isTagFirst = tags.length > 0 && (icons.length === 0 || icons[0] === IconType.Restart);
  return isTagFirst ? { tags, icons: [] } : { tags: [], icons };
}

/** For a list of recordings, where everything is one: only what makes it a special one is told. */
export function prepareRecordingIcons(recording: RecordingObject): MediaIcons {
  const { event } = recording;
  return choose(
    event ? getTimeTags(event, event.isNow) : [],
    [[IconType.Series, isSeriesRecording(recording)], getProtectionIcon(recording)],
    { includeTags: timeTags },
  );
}

function getProtectionIcon(media: MediaObject): readonly [IconType, boolean] {
  const isProtected = isSingleRecording(media) && media.isDeleteProtected;
  return [IconType.IsDeleteProtected, isProtected && mw.configuration.isKeepFromExpiringEnabled];
}

/** For an item of any kind. */
export function prepareMediaIcons(media: MediaObject | undefined, options: MediaIconsOptions = {}): MediaIcons {
  if (!media) return { tags: [], icons: [] };
  const rating = getMediaRatingValue(media);
  return choose(
    [...getMediaTags(media, options), [TagTypes.PcRating, Boolean(rating)]],
    [
      [IconType.Series, isSeries(media) || isSeriesRecording(media)],
      [IconType.Check, media.isOnWatchList],
      [IconType.Restart, isEvent(media) && media.hasTstv],
      getProtectionIcon(media),
    ],
    options,
    rating,
  );
}

function choose(
  tags: Candidates<TagTypes>,
  icons: Candidates<IconType>,
  { includeTags = defaultTileTags, includeIcons = availableTileIcons, maxTags = 2, maxIcons = 1 }: MediaIconsOptions,
  rating?: string,
): MediaIcons {
  return {
    tags: chooseTypes(tags, includeTags, maxTags).map((type) =>
      type === TagTypes.PcRating ? { type, customText: rating } : { type },
    ),
    icons: chooseTypes(icons, includeIcons, maxIcons),
  };
}

function chooseTypes<Type>(candidates: Candidates<Type>, included: readonly Type[], most: number): Type[] {
  const types = candidates.filter(([type, applies]) => applies && included.includes(type)).map(([type]) => type);
  return most < 0 ? types : types.slice(0, most);
}

function getMediaTags(media: MediaObject, { nowLiveEvent }: MediaIconsOptions): Candidates<TagTypes> {
  if (isLiveEvent(media) || isSportEvent(media)) {
    return [
      [TagTypes.TvPlus, media.metadata.tags.some(({ name }) => name === TagTypes.TvPlus)],
      [TagTypes.LiveBroadcastNow, isLiveEvent(media) && media.getIsActive()],
      [TagTypes.LiveBroadcastFuture, isLiveEvent(media) && media.getIsInactive()],
    ];
  }
  const event = findOnlyEvent(media);
  if (!event) return [];
  const isNow = nowLiveEvent ?? event.isNow;
  return [...getTimeTags(event, isNow && !event.isUnbought), ...getPayPerViewTags(event)];
}

/** The programme itself, or the only airing of a title that the guide or a search has found. */
export function findOnlyEvent(media: MediaObject): EventObject | undefined {
  if (isEvent(media)) return media;
  return isTitle(media) && media.type === TitleType.EPG && media.events.length === 1 ? media.events[0] : undefined;
}

function getTimeTags(event: EventObject, isNow: boolean): Candidates<TagTypes> {
  const { isLiveBroadcast } = event;
  return [
    [isLiveBroadcast ? TagTypes.LiveBroadcastNow : TagTypes.Now, isNow],
    [TagTypes.LiveBroadcastFuture, isLiveBroadcast && event.isFuture],
    [TagTypes.New, event.isFirstShowing],
  ];
}

function getPayPerViewTags({ isUnbought, isEntitled }: EventObject): Candidates<TagTypes> {
  return [
    [TagTypes.PurchasablePpv, isUnbought],
    [TagTypes.PurchasedPpv, isEntitled],
  ];
}

function getRecordingIcons(event: EventObject): Candidates<IconType> {
  const { isNow } = event;
  const { status, isChildRecording } = findOwnRecording(event) ?? {};
  const isScheduled = status === RecordingStatus.Scheduled;
  // The service may take a while to say that a recording has begun.
  const isRunning = status === RecordingStatus.Recording || (isScheduled && isNow);
  return [
    [isChildRecording ? IconType.SeriesRecordingDot : IconType.RecordingDot, isRunning],
    [isChildRecording ? IconType.SeriesScheduledRecordDot : IconType.ScheduledRecordDot, isScheduled && !isNow],
    [IconType.CompletedRecordDot, status === RecordingStatus.Recorded],
    [IconType.FailedRecording, status === RecordingStatus.Failed],
  ];
}
