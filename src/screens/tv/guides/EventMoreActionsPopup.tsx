import type { EventObject } from '../../../model/media/EventObject';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';

export interface EventMoreActionsPopupProps {
  readonly event: EventObject;
  readonly onClose: () => void;
  /** Leads to the guide. */
  readonly showEpg?: () => void;
  /** False where the languages have a button of their own. */
  readonly showSubtitleAction?: boolean;
}

/** What can be done with a programme while the television is on. Loaded at its first opening. */
export const EventMoreActionsPopup = zorvanLazy<EventMoreActionsPopupProps>(
  async () => (await import('./EventMenu')).EventMenu,
  null,
);
