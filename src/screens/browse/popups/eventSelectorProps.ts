import { formatTimeRange } from '../../../i18n/formatTime';
import { formatStartDateForTile } from '../../../i18n/wording/mediaTimes';
import type { EventObject } from '../../../model/media/EventObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import { prepareEventIcons } from '../info/mediaIcons';
import { availableTileIcons } from '../info/tags';

export interface EventSelectorProps {
  readonly events: readonly EventObject[];
  readonly onSelect: (event: EventObject) => void;
  readonly onClose: () => void;
}

/** The watch list holds the title, so its mark would stand at every showing. */
const includeIcons = availableTileIcons.filter((type) => type !== IconType.Check);

export function describeShowing(event: EventObject) {
  return {
    hours: formatTimeRange(event.start, event.end),
    /** Empty for today. */
    date: formatStartDateForTile(event) ?? '',
    mediaIcons: prepareEventIcons(event, { includeIcons, blocked: event.isBlocked() }),
  };
}
