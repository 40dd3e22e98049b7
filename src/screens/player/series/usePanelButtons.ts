import { useTranslation } from '../../../i18n/useTranslation';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { addToWatchList, removeFromWatchList } from '../../../services/media/viewerLists';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import type { ZorvanButtonProps } from '../../../ui/kit/buttons/ZorvanButton';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MediaAction } from '../launcher/mediaActions';
import { Action, isCustomAction } from '../launcher/mediaActions';
import type { OfferHandlers } from '../overlay/overlayParts';
import { panelActionTexts } from './panelActions';

export type PanelButton = Pick<ZorvanButtonProps, 'text' | 'icon' | 'disabled' | 'onPress'>;

type Purchases = Pick<OfferHandlers, 'onWatch' | 'onBuyPress' | 'onRentPress'>;

const ICONS: { readonly [Name in Action]?: IconType } = {
  [Action.Watch]: IconType.Play,
  [Action.AddToWatchlist]: IconType.WatchlistStroke,
  [Action.RemoveFromWatchlist]: IconType.WatchlistSolid,
};

export function usePanelButtons(
  media: MediaObject,
  actions: readonly MediaAction[],
  handlers: Purchases,
): readonly PanelButton[] {
  const { t } = useTranslation();
  const { forceUpdate } = useForceUpdate();
  const onTitle = (act: (title: Parameters<Purchases['onWatch']>[0]) => void) => () => isTitle(media) && act(media);
  const presses: { readonly [Name in Action]?: () => unknown } = {
    [Action.Watch]: onTitle(handlers.onWatch),
    [Action.Buy]: onTitle(handlers.onBuyPress),
    [Action.Rent]: onTitle(handlers.onRentPress),
    [Action.AddToWatchlist]: () => addToWatchList(media).then(forceUpdate),
    [Action.RemoveFromWatchlist]: () => removeFromWatchList(media).then(forceUpdate),
  };
  return actions.flatMap((action) => {
    const getText = isCustomAction(action) ? undefined : panelActionTexts[action];
    if (!getText || isCustomAction(action)) return [];
    const icon = ICONS[action];
    const onPress = presses[action];
    return { text: getText(t, media), icon: icon && { type: icon }, disabled: !onPress, onPress };
  });
}
