import { useLayoutEffect, useRef } from 'react';
import { platformServices } from '../../platform/platformServices';
import type { PlayerViews } from '../../playback/PlayerViews';
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';

/**
 * Fills its parent with the picture of the player that is started on, or switched to, this view. Without a picture it
 * is transparent: what lies behind it shows while a stream tunes, and is covered by the first frame without a render.
 */
export function PlayerView({ viewId }: { readonly viewId: PlayerViews }) {
  const host = useRef(null);
  useLayoutEffect(() => platformServices.player.registerView(viewId, host.current), [viewId]);
  return <View ref={host} testID="player_view" style={defaultStyles.fill} />;
}
