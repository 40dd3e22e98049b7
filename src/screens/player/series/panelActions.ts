import type { Translate } from '../../../i18n/i18n';
import { getBuyButtonText, getRentButtonText } from '../../../i18n/wording/prices';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { hasPort } from '../../../ui/frame/ports';
import type { MediaAction } from '../launcher/mediaActions';
import { Action, getBuyRentActions, getWatchListActions } from '../launcher/mediaActions';

/** What a panel over the picture offers for an item, in the order of the buttons. What plays needs no button for that. */
export function getPanelActions(media: MediaObject, playing?: MediaObject): readonly MediaAction[] {
  if (isEvent(media)) return getWatchListActions(media);
  if (!isTitle(media)) return [];
  const isWatchable = !media.equals(playing) && media.isPlayAllowed();
  return [...(isWatchable ? [Action.Watch] : []), ...getPurchaseActions(media)];
}

export function getPurchaseActions(media: MediaObject): readonly MediaAction[] {
  return getBuyRentActions(media).filter((action) => action === Action.PurchaseInProgress || hasPort('buy'));
}

type Describe = (t: Translate, media: MediaObject) => string;

export const panelActionTexts: { readonly [Name in Action]?: Describe } = {
  [Action.Watch]: (t) => t('zapper.watch'),
  [Action.Buy]: getBuyButtonText,
  [Action.Rent]: getRentButtonText,
  [Action.PurchaseInProgress]: (t) => t('payments.inProgress'),
  [Action.AddToWatchlist]: (t) => t('mediaPlayer.addToWatchList'),
  [Action.RemoveFromWatchlist]: (t) => t('mediaPlayer.removeFromWatchList'),
};
