import type { ReactNode } from 'react';
import { useState } from 'react';
import type { EventObject } from '../../../model/media/EventObject';
import { ContentLocation } from '../../../playback/playerEvents';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { openMediaDetails } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { EventMoreActionsPopup } from './EventMoreActionsPopup';

interface EventMenu {
  readonly openMenu: (event: EventObject) => void;
  readonly openDetails: (event: EventObject) => void;
  /** To be drawn somewhere. */
  readonly menu: ReactNode;
}

/** What the rows of the guides lead to. */
export function useEventMenu(showEpg?: () => void): EventMenu {
  const navigation = useNavigation();
  const [event, setEvent] = useState<EventObject>();
  const openDetails = useFunction((pressed: EventObject) => {
    openMediaDetails(navigation, pressed, ContentLocation.EPG);
  });
  const close = () => setEvent(undefined);
  const menu = event && <EventMoreActionsPopup event={event} showEpg={showEpg} onClose={close} />;
  return { openMenu: setEvent, openDetails, menu };
}
