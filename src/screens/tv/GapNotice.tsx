import { addHours } from '../../core/dates';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { formatTime } from '../../i18n/formatTime';
import { useTranslation } from '../../i18n/useTranslation';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import type { Action } from '../../ui/kit/modal/ActionRow';
import { getShownName } from '../browse/info/mediaInfo';
import { PlayerErrorBanner } from '../player/PlayerErrorBanner';

interface Props {
  readonly channel: ChannelObject;
  readonly actions: readonly Action[];
}

/** Between two programmes of a channel that has a stream only for each of them. */
export function GapNotice({ channel, actions }: Props) {
  const { t } = useTranslation();
  const { isLoading, data: next } = useAsyncRequest(() => findNextProgramme(channel), [channel.id]);
  const isTold = next !== undefined && !next.isBlocked();
  const message = isTold
    ? t('tvScreen.next', { time: formatTime(next.start), title: getShownName(next) })
    : t('common.noProgramme');
  return (
    <PlayerErrorBanner
      title={t(channel.isPPV ? 'ppv.paywallHeader' : 'tvScreen.nothingOn')}
      message={isLoading ? undefined : message}
      actions={actions}
    />
  );
}

/** Within a day, as the viewer is told no date. */
async function findNextProgramme(channel: ChannelObject): Promise<EventObject | undefined> {
  const startTime = new Date(broadcastNowMs());
  const guide = await mw.catalog.getEPG({ channels: [channel], startTime, endTime: addHours(startTime, 24) });
  return guide.get(channel.id)?.find(({ start }) => start > startTime);
}
