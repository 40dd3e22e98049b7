import type { EventObject } from '../../../model/media/EventObject';
import { EpgMenuPopup } from '../../guide/menu/EpgMenuPopup';

interface EventMoreActionsPopupProps {
  readonly event: EventObject;
  readonly onClose: () => void;
  /** Offers the guide. */
  readonly showEpgAction?: boolean;
  /** Offers the languages of what plays, if that is this programme. */
  readonly showSubtitleAction?: boolean;
}

/** What can be done with a programme while the television is on. */
export function EventMoreActionsPopup({ event, onClose }: EventMoreActionsPopupProps) {
  return <EpgMenuPopup event={event} onClose={onClose} />;
}
