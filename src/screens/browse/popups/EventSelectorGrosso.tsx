import { useMemo } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { EventObject } from '../../../model/media/EventObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupNegativeActions } from '../../../ui/kit/modal/PopupAction';
import type { Row } from '../../../ui/kit/rows/Row';
import { StandaloneSwimlane } from '../../../ui/kit/rows/StandaloneSwimlane';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';
import { useBrowseTheme } from '../browseTheme';
import { ChannelIcon } from '../info/ChannelIcon';
import { TileIconsRow } from '../info/TileIcons';
import type { EventSelectorProps } from './eventSelectorProps';
import { describeShowing } from './eventSelectorProps';
import './eventSelector.css';

const SHOWN_COUNT = 5;
const frameSize = dimensions.videoSize(208);
const itemWidth = frameSize.width + dimensions.margins.large;
const width = SHOWN_COUNT * itemWidth;
/** Room for one showing alone, in the middle. */
const inset = (width - frameSize.width) / 2;
const TEXTS_HEIGHT = 130;

/** A row of showings, of which the focused one stands in the middle. */
export function EventSelectorGrosso({ events, onSelect, onClose }: EventSelectorProps) {
  const { t } = useTranslation();
  const row = useMemo<Row<EventObject>>(
    () => ({
      id: 'showings',
      items: events,
      height: frameSize.height + TEXTS_HEIGHT,
      headerHeight: 0,
      itemWidth,
      frameSize,
      renderItem: (event, index) => <Showing key={event.id} event={event} index={index} />,
      isSameItem: (event, other) => event.equals(other),
      onPress: onSelect,
    }),
    [events, onSelect],
  );
  return (
    <Popup
      visible
      title={t('common.selectEvent')}
      width={width + 2 * dimensions.popup.padding}
      actions={popupNegativeActions}
      negativeLabel={t('common.close')}
      onClose={onClose}
    >
      <div style={{ ...useBrowseTheme(), width }}>
        <StandaloneSwimlane row={row} width={width} inset={inset} focusOnAppear />
      </div>
    </Popup>
  );
}

function Showing({ event, index }: { readonly event: EventObject; readonly index: number }) {
  const { hours, date, mediaIcons } = describeShowing(event);
  const channel = mw.catalog.getChannelById(event.channelId);
  return (
    <div
      className="event-selector-item"
      style={{ ...useItemPlace(index, itemWidth), width: frameSize.width }}
      data-index={index}
    >
      <div className="event-selector-channel" style={frameSize}>
        {channel && <ChannelIcon channel={channel} width={frameSize.width * 0.75} />}
      </div>
      <div className="event-selector-hours">{hours}</div>
      <div className="event-selector-date">{date}</div>
      <TileIconsRow mediaIcons={mediaIcons} />
    </div>
  );
}
