import { useMemo } from 'react';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { StandaloneSwimlane } from '../../ui/kit/rows/StandaloneSwimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { getStripHeight } from '../browse/tiles/tileDimensions';
import { createMediaRow } from '../browse/tiles/useMediaRows';
import { usePictureTheme } from '../player/pictureTheme';

export const channelStripHeight = getStripHeight(SwimlaneItemType.Default);

interface Props {
  readonly channels: readonly ChannelObject[];
  readonly current?: ChannelObject;
  readonly onPress: (channel: ChannelObject) => void;
  /** The focus has come to rest there. */
  readonly onFocusRest: (channel: ChannelObject) => void;
}

/** The channels with what is on, from the one that is watched. */
export function ChannelStrip({ channels, current, onPress, onFocusRest }: Props) {
  const choose = useFunction((media: MediaObject) => isChannel(media) && onPress(media));
  const considerItem = useFunction((focused?: { readonly item?: unknown }) => {
    const channel = channels.find((candidate) => candidate === focused?.item);
    if (channel) onFocusRest(channel);
  });
  const selectedIndex = channels.findIndex(({ id }) => id === current?.id);
  const row = useMemo(
    () => ({
      ...createMediaRow(
        { id: 'channels', title: '', itemType: SwimlaneItemType.Default, isOnNow: true, items: channels },
        choose,
      ),
      header: undefined,
      headerHeight: 0,
      height: channelStripHeight,
      selectedIndex: Math.max(0, selectedIndex),
    }),
    [channels, selectedIndex, choose],
  );
  return (
    <div style={usePictureTheme()}>
      <StandaloneSwimlane row={row} onFocusRest={considerItem} />
    </div>
  );
}
