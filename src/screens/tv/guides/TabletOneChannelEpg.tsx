import { memo } from 'react';
import { mw } from '../../../core/mw';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { useTelevision } from '../Television';
import { VerticalChannelsListPiccolo } from './VerticalChannelsListPiccolo';

const styles = createStyles({ panel: { flex: 1, flexDirection: 'row' } });

/** A tablet's panel beside the picture: the channels, and the programmes of the one that is on. It fills its parent. */
export const TabletOneChannelEpg = memo(function TabletOneChannelEpg() {
  const { channels, currentChannel, updateCurrentChannel } = useTelevision();
  return (
    <View style={styles.panel}>
      {!mw.configuration.oneChannelUIEnabled && (
        <VerticalChannelsListPiccolo
          channels={channels}
          selectedChannelId={currentChannel?.id}
          onPress={updateCurrentChannel}
        />
      )}
    </View>
  );
});
