import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { Action, getFavoritesActions, getWatchListActions } from '../../browse/actions/mediaActions';
import { findRecordingButtonState } from '../../browse/recording/recordButton';

export type EventAction =
  | 'howToSubscribe'
  | 'watchLive'
  | 'watchRecording'
  | 'moreInfo'
  | 'record'
  | 'goBack'
  | 'restart'
  | 'addToWatchList'
  | 'removeFromWatchList'
  | 'addToFavorites'
  | 'removeFromFavorites';

const LIST_ACTIONS = new Map<unknown, EventAction>([
  [Action.AddToWatchlist, 'addToWatchList'],
  [Action.RemoveFromWatchlist, 'removeFromWatchList'],
  [Action.AddToFavorites, 'addToFavorites'],
  [Action.RemoveFromFavorites, 'removeFromFavorites'],
]);

/** What the guide offers for a programme, in the order of the buttons. */
export function getEventActions(event: EventObject): readonly EventAction[] {
  const { channelId, isNow, isPast, isRecorded, hasTstv } = event;
  const channel = mw.catalog.getChannelById(channelId);
  const isSubscribed = channel?.isSubscribed === true;
  const candidates: readonly (readonly [EventAction, boolean])[] = [
    ['howToSubscribe', channel?.isSubscribed === false && mw.configuration.shouldShowHowToSubscribe()],
    ['watchLive', isNow && isSubscribed],
    ['watchRecording', isPast && isRecorded],
    ['moreInfo', true],
    ['record', findRecordingButtonState(event) !== undefined],
    [isPast ? 'goBack' : 'restart', hasTstv],
  ];
  const listActions = [...getWatchListActions(event), ...getFavoritesActions(channelId)];
  return [
    ...candidates.flatMap(([action, applies]) => (applies ? [action] : [])),
    ...listActions.flatMap((action) => LIST_ACTIONS.get(action) ?? []),
  ];
}
