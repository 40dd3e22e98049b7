import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { findScreen } from '../../../ui/frame/screenTable';
import { Action, getFavoritesActions, getWatchListActions } from '../../player/launcher/mediaActions';

export type EventAction =
  | 'watchLive'
  | 'watchRecording'
  | 'moreInfo'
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
  const isSubscribed = mw.catalog.getChannelById(channelId)?.isSubscribed === true;
  const candidates: readonly (readonly [EventAction, boolean])[] = [
    ['watchLive', isNow && isSubscribed],
    ['watchRecording', isPast && isRecorded],
    ['moreInfo', findScreen(AppRoutes.MediaDetail) !== undefined],
    [isPast ? 'goBack' : 'restart', hasTstv && isSubscribed],
  ];
  const listActions = [...getWatchListActions(event), ...getFavoritesActions(channelId)];
  return [
    ...candidates.flatMap(([action, applies]) => (applies ? [action] : [])),
    ...listActions.flatMap((action) => LIST_ACTIONS.get(action) ?? []),
  ];
}
