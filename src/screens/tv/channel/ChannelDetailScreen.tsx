import { useMemo, useState } from 'react';
import type { AppRoutes } from '../../../core/AppRoutes';
import { isSameDay } from '../../../core/calendar';
import { mw } from '../../../core/mw';
import { DAY_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isBigScreen } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { useRouteParams } from '../../../ui/frame/navigation/useNavigation';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Notice } from '../../../ui/kit/modal/Notice';
import { Spinner } from '../../../ui/kit/Spinner';
import { Collection } from '../../browse/collection/Collection';
import { NowContext, useBeat } from '../../browse/now';
import { useMediaPress } from '../../browse/tiles/useMediaPress';
import { CatalogueScreen } from '../../catalogue/CatalogueScreen';
import { useProgrammes } from '../guides/useProgrammes';
import { LiveNow } from './LiveNow';
import { ProgrammesPiccolo } from './ProgrammesPiccolo';

/** What a channel shows now, and for a day from then on. */
export function ChannelDetailScreen() {
  const { mediaId, contentLocation } = useRouteParams<AppRoutes.ChannelDetail>();
  const { t } = useTranslation();
  const channel = mw.catalog.getChannelById(mediaId);
  return (
    <CatalogueScreen testID="screen_channel_detail" title={channel?.name}>
      {channel ? (
        <>
          {isBigScreen && <LiveNow channel={channel} contentLocation={contentLocation} />}
          <Programmes channel={channel} contentLocation={contentLocation} />
        </>
      ) : (
        <View style={defaultStyles.view}>
          <Notice
            icon={IconType.Tv}
            title={t('playbackError.channelNotAvailable.title')}
            message={t('playbackError.channelNotAvailable.message')}
          />
        </View>
      )}
    </CatalogueScreen>
  );
}

interface ProgrammesProps {
  readonly channel: ChannelObject;
  readonly contentLocation: string;
}

function Programmes({ channel, contentLocation }: ProgrammesProps) {
  const { t } = useTranslation();
  const { onMediaPress, popup } = useMediaPress();
  const nowMs = useBeat();
  // For the whole day: the list must not move under the viewer.
  const [fromMs, setFromMs] = useState(nowMs);
  if (!isSameDay(new Date(fromMs), new Date(nowMs))) setFromMs(nowMs);
  const toMs = fromMs + DAY_MS;
  const channels = useMemo(() => [channel], [channel]);
  const slots = useProgrammes(channels, fromMs, toMs).getSlots(0, fromMs, toMs);
  const isLoading = slots.length === 0 || slots.some((slot) => slot.isLoading);
  const known = isLoading ? [] : slots.flatMap(({ event }) => event ?? []);
  const events = useLazyMemo(() => known, known);
  if (events.length === 0) {
    return (
      <View style={defaultStyles.view}>{isLoading ? <Spinner /> : <Notice title={t('common.noProgramme')} />}</View>
    );
  }
  const open = (event: EventObject) => onMediaPress(event, { title: contentLocation });
  return (
    <NowContext value={nowMs}>
      {isBigScreen ? (
        <Collection items={events} contentLocation={contentLocation} focusOnAppear onPress={open} />
      ) : (
        <ProgrammesPiccolo channel={channel} events={events} onPress={open} />
      )}
      {popup}
    </NowContext>
  );
}
