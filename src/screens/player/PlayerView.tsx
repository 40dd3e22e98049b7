import { useLayoutEffect, useRef } from 'react';
import type { Size } from '../../model/pictures/Picture';
import { platformServices } from '../../platform/platformServices';
import { isPreviewView, PlayerViews } from '../../playback/PlayerViews';
import { dimensions } from '../../ui/foundation/dimensions';
import type { Style } from '../../ui/foundation/elements/style';
import { View } from '../../ui/foundation/elements/View';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { useHasWindow } from './useHasWindow';
import { useKeepAwake } from './useKeepAwake';

const styles = createStyles({ centred: { alignItems: 'center', justifyContent: 'center' } });

/** Below the last line, as a share of the screen, which the browser takes for the picture. */
const SUBTITLE_MARGIN = 0.05;

/** They have the shape of their picture, which is upright in reels. */
const VIEWS_WITHOUT_BAND: readonly PlayerViews[] = [PlayerViews.Epg, PlayerViews.Reel];

interface Props {
  readonly viewId: PlayerViews;
  /** What the same place counts as while it is small, so that the picture needn't move in the document. */
  readonly smallViewId?: PlayerViews;
  /** How high the panel is that covers the lower end of the screen. Subtitles rise above it, and above a black band. */
  readonly coveredHeight?: number;
  /** Of the view, where it doesn't fill the screen. */
  readonly size?: Size;
}

/**
 * Fills its parent with the picture of the player that is started on, or switched to, this view. Without a picture it
 * is transparent: what lies behind it shows while a stream tunes, and is covered by the first frame without a render.
 */
export function PlayerView({ viewId, smallViewId, coveredHeight = 0, size }: Props) {
  const host = useRef<HTMLElement>(null);
  const hasWindow = useHasWindow(host);
  useKeepAwake(useIsScreenFocused().isScreenFocused && !isPreviewView(viewId));
  const screen = useScreenInfo();
  const { width, height } = size ?? screen.size;
  useLayoutEffect(() => platformServices.player.registerView(viewId, host.current), [viewId]);
  useLayoutEffect(
    () => (smallViewId ? platformServices.player.registerView(smallViewId, host.current) : undefined),
    [smallViewId],
  );
  const hasBand = !VIEWS_WITHOUT_BAND.includes(viewId);
  const bandBelow = hasBand ? Math.max(0, height - (width * 9) / 16) / 2 : 0;
  const edge = Math.max(bandBelow, coveredHeight) + dimensions.margins.small;
  const lift = { '--subtitle-lift': `${Math.max(0, Math.round(edge - SUBTITLE_MARGIN * height))}px` } as Style;
  return (
    <View ref={host} testID="player_view" style={[defaultStyles.fill, styles.centred, lift]}>
      {/* It would stand behind the buttons. */}
      {hasWindow && coveredHeight === 0 && (
        <Icon type={IconType.PictureInPicture} size={dimensions.icon.large} shadow />
      )}
    </View>
  );
}
