import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, numberOf, recordsOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { parseJsonText } from '../jsonText';
import { SupportedQdxUserPropertyKey as Key } from '../protocol/vocabulary';
import type { RatingGroup } from './RatingScale';
import { ratingGroupsFromJson } from './RatingScale';

const DEFAULT_PAUSE_MINUTES = 10;
const DEFAULT_CHANNELS_PER_REQUEST = 10;

/** What the operator has set for the account. */
export interface UserProperties {
  /** The paths of pictures continue it. Empty where there are none. */
  readonly pictureServiceUrl: string;
  /** Empty where nothing can be recorded. */
  readonly recordingsUrl: string;
  readonly recordingSearchUrl: string;
  /** For how long a live channel can be paused. */
  readonly pauseMinutes: number;
  readonly channelsPerGuideRequest: number;
  /** What a page's list of what is on shows. */
  readonly onNowChannelIds: readonly string[];
  readonly ratingGroups: readonly RatingGroup[];
  /** Whom to call to subscribe to a channel. */
  readonly subscriptionPhone: string;
}

/** From an answer without any, the defaults. */
export function userPropertiesFromJson(answer: Fields): UserProperties {
  const texts = propertyTextsOf(answer);
  const recordOf = (key: Key) => fieldsOf(parseJsonText(texts[key]));
  const channelsPerGuideRequest = wholeNumberOf(texts[Key.EpgLoggedInMaxChannels]);
  const [onNowFolder = {}] = recordsOf(parseJsonText(texts[Key.LTVFolder]));
  return {
    pictureServiceUrl: textOf(texts[Key.QuilletUrl]),
    recordingsUrl: textOf(texts[Key.NdvrUrl]),
    recordingSearchUrl: textOf(texts[Key.TrelmUrl]),
    pauseMinutes: numberOf(recordOf(Key.PauseLiveTVBuffer).minutes, DEFAULT_PAUSE_MINUTES),
    channelsPerGuideRequest: channelsPerGuideRequest > 0 ? channelsPerGuideRequest : DEFAULT_CHANNELS_PER_REQUEST,
    onNowChannelIds: Array.isArray(onNowFolder.channelIDs) ? onNowFolder.channelIDs.map(idOf).filter(Boolean) : [],
    ratingGroups: ratingGroupsFromJson(parseJsonText(texts[Key.UxParconGroup])),
    subscriptionPhone: phoneFor('channel_subscribe', recordOf(Key.OperatorContact)),
  };
}

/** By their keys. Of two with the same one, the later holds. */
export function propertyTextsOf({ userProperties }: Fields): Fields {
  return Object.assign({}, ...recordsOf(userProperties));
}

function phoneFor(activity: string, { activities }: Fields): string {
  const { methods } = recordsOf(activities).find((candidate) => candidate.activity === activity) ?? {};
  return compactMap(recordsOf(methods), ({ phone }) => textOf(phone) || undefined)[0] ?? '';
}
