import type { MediaObject } from '../../../model/media/MediaObject';
import type { OfferHandlers } from '../overlay/overlayParts';
import { PanelTexts } from './PanelTexts';
import { getPanelActions } from './panelActions';
import { useCurrentRights } from './useCurrentRights';
import { usePanelButtons } from './usePanelButtons';
import { ZorvanButtonsMenu } from './ZorvanButtonsMenu';

interface Props {
  /** What plays. */
  readonly media: MediaObject;
  /** In place of it. */
  readonly focusedMedia?: MediaObject;
  readonly handlers: OfferHandlers;
  readonly descriptionNumberOfLines?: number;
}

/** Tells about an item over the picture of a big screen, with what the viewer can do about it. */
export function MediaDetailsTemplate({ media, focusedMedia = media, handlers, descriptionNumberOfLines }: Props) {
  const current = useCurrentRights(focusedMedia);
  const actions = usePanelButtons(current ?? focusedMedia, current ? getPanelActions(current, media) : [], handlers);
  return (
    <>
      <PanelTexts media={focusedMedia} descriptionNumberOfLines={descriptionNumberOfLines} />
      {actions.length > 0 && <ZorvanButtonsMenu actions={actions} />}
    </>
  );
}
