import { formatTimeRange } from '../../../i18n/formatTime';
import { t } from '../../../i18n/i18n';
import { formatStartDateForTile } from '../../../i18n/wording/days';
import { getBuyButtonText, getBuyPrice, getRentButtonText, getRentPrice } from '../../../i18n/wording/prices';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import type { TitleObject } from '../../../model/media/TitleObject';
import { prepareEventIcons } from '../info/mediaIcons';
import { joinInfo } from '../info/mediaInfo';
import { iconsWithoutWatchList } from '../info/tags';

/** A showing, or the title itself where it can be had on demand too. */
export type MediaSource = EventObject | TitleObject;

export interface EventSelectorProps {
  readonly title: string;
  readonly sources: readonly MediaSource[];
  readonly onSelect: (source: MediaSource) => void;
  readonly onClose: () => void;
}

export function describeSource(source: MediaSource) {
  if (!isEvent(source)) {
    return {
      name: t('common.vod'),
      info: joinInfo([
        getBuyPrice(source) && getBuyButtonText(t, source),
        getRentPrice(source) && getRentButtonText(t, source),
      ]),
    };
  }
  return {
    day: formatStartDateForTile(source),
    name: formatTimeRange(source.start, source.end),
    // The watch list holds the title, so its mark would stand at every showing.
    mediaIcons: prepareEventIcons(source, { includeIcons: iconsWithoutWatchList, blocked: source.isBlocked() }),
  };
}
