import { useTranslation } from '../../../i18n/useTranslation';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useWatchList } from '../../../ui/foundation/mwHooks/useWatchList';
import { getWatchListAction } from '../../browse/popups/getWatchListAction';
import type { OfferHandlers } from '../overlay/overlayParts';
import type { PanelAction } from './panelActions';
import { getTitleActions } from './panelActions';
import { Synopsis } from './Synopsis';
import { useCurrentRights } from './useCurrentRights';
import { ZorvanButtonsMenu } from './ZorvanButtonsMenu';

interface Props {
  /** What plays. */
  readonly media: MediaObject;
  /** In place of it. */
  readonly focusedMedia?: MediaObject;
  readonly handlers: OfferHandlers;
  readonly descriptionNumberOfLines?: number;
}

/** Below the title of an item over the picture of a big screen: what it is about, and what the viewer can do with it. */
export function MediaDetailsTemplate({ media, focusedMedia = media, handlers, descriptionNumberOfLines }: Props) {
  const { t } = useTranslation();
  const watchListActions = useWatchListActions(focusedMedia);
  const titleActions = getTitleActions(useCurrentRights(focusedMedia), media, handlers, t);
  const actions = [...titleActions, ...watchListActions];
  return (
    <>
      <Synopsis media={focusedMedia} numberOfLines={descriptionNumberOfLines} />
      {actions.length > 0 && <ZorvanButtonsMenu actions={actions} />}
    </>
  );
}

/** Of a programme. */
function useWatchListActions(media: MediaObject): readonly PanelAction[] {
  const { t } = useTranslation();
  // The button follows the list.
  useWatchList();
  const action = isEvent(media) ? getWatchListAction(media, t) : undefined;
  return action ? [{ text: action.text, icon: action.icon && { type: action.icon }, onPress: action.onPress }] : [];
}
