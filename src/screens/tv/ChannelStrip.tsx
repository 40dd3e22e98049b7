import { useMemo, useRef } from 'react';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { StandaloneSwimlaneGrosso } from '../../ui/kit/rows/StandaloneSwimlaneGrosso';
import type { WallHandle } from '../../ui/kit/rows/Wall';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { NowContext, useBeat } from '../browse/now';
import { getStripHeight } from '../browse/tiles/tileDimensions';
import { createMediaRow } from '../browse/tiles/useMediaRows';
import { usePictureTheme } from '../player/pictureTheme';

export const channelStripHeight = getStripHeight(SwimlaneItemType.Default);

interface Props {
  readonly channels: readonly ChannelObject[];
  readonly current?: ChannelObject;
  readonly isShown: boolean;
  readonly onPress: (channel: ChannelObject) => void;
  /** The focus has come to rest there. */
  readonly onFocusRest: (channel: ChannelObject) => void;
}

/** The channels with what is on, from the one that is watched. */
export function ChannelStrip({ channels, current, isShown, onPress, onFocusRest }: Props) {
  const choose = useFunction((media: MediaObject) => isChannel(media) && onPress(media));
  const considerItem = useFunction((focused?: { readonly item?: unknown }) => {
    const channel = channels.find((candidate) => candidate === focused?.item);
    if (channel) onFocusRest(channel);
  });
  const selectedIndex = Math.max(
    0,
    channels.findIndex(({ id }) => id === current?.id),
  );
  const wall = useRef<WallHandle>(null);
  useChangeEffect(() => {
    const { hasFocus, wall: focus } = wall.current ?? {};
    // What was pressed with the mouse stays where it is.
    const isThere = hasFocus && focus?.row && focus.getPlace(focus.row).index === selectedIndex;
    if (!isThere) wall.current?.scrollToIndex(selectedIndex);
  }, [current?.id, isShown]);
  const row = useMemo(
    () => ({
      ...createMediaRow(
        {
          id: 'channels',
          title: '',
          itemType: SwimlaneItemType.Default,
          isOnNow: true,
          showsProgrammes: true,
          items: channels,
        },
        choose,
      ),
      header: undefined,
      headerHeight: 0,
      height: channelStripHeight,
      selectedIndex,
    }),
    [channels, selectedIndex, choose],
  );
  return (
    <div style={usePictureTheme()}>
      <NowContext value={useBeat()}>
        <StandaloneSwimlaneGrosso ref={wall} row={row} onFocusRest={considerItem} />
      </NowContext>
    </div>
  );
}
