import { useMemo, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions, motion } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { MediaDetails } from '../../player/controls/MediaDetails';
import { PlayerControlsView } from '../../player/controls/PlayerControlsView';
import { PlayerProgressBarSmart } from '../../player/controls/PlayerProgressBarSmart';
import type { PlayerControlsHandlers } from '../../player/controls/playerControls';
import { useSteeringState } from '../../player/controls/usePlaybackSteering';
import { EventMoreActionsPopup } from '../guides/EventMoreActionsPopup';
import { useTelevision } from '../Television';
import { TvNotice } from '../TvNotice';

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    shade: { backgroundColor: playerScreen.overlay },
    faded: {
      opacity: 0,
      visibility: 'hidden',
      transitionProperty: 'opacity, visibility',
      transitionDuration: `${2 * motion.regularMs}ms`,
    },
    centred: { alignItems: 'center', justifyContent: 'center' },
    hint: {
      position: 'absolute',
      top: margins.xLarge,
      alignSelf: 'center',
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.medium,
      borderRadius: radius.max,
      backgroundColor: playerScreen.overlay,
      pointerEvents: 'none',
    },
  }),
);

interface Props {
  readonly isLarge: boolean;
  readonly canCollapse: boolean;
  /** There is room for the layout of a device that is held sideways. */
  readonly landscape: boolean;
  /** What the list of channels covers. */
  readonly startInset: number;
  readonly handlers: PlayerControlsHandlers;
  readonly isTrickplayHidden: boolean;
  readonly isProgressBarHeld: boolean;
  readonly onProgressBarHoldChange: (isHeld: boolean) => void;
}

/** The controls over the picture, and what replaces it. */
export function TvOverlayPiccolo({ isLarge, canCollapse, landscape, handlers, ...props }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const insets = useSafeAreaInsetsFixed();
  const { currentEvent, playedMedia, status, steering, overlay, ...television } = useTelevision();
  const paused = useSteeringState(steering, (playback) => playback.paused);
  const [hasMoreActions, setHasMoreActions] = useState(false);

  const hasNotice = Boolean(status.error || status.block?.blocked);
  const isTrickplayVisible = overlay.isVisible && !hasNotice && !props.isTrickplayHidden;
  const buttonsVisibility = useMemo(
    () => ({
      ...television.buttonsVisibility,
      fullscreen: !isLarge,
      backFromFullscreen: isLarge,
      collapse: canCollapse && !isLarge,
      showEPG: isLarge,
      options: isLarge,
    }),
    [television.buttonsVisibility, isLarge, canCollapse],
  );
  const allHandlers = useMemo(
    () => ({ ...television.handlers, ...handlers, toggleHandler: () => setHasMoreActions(true) }),
    [television.handlers, handlers],
  );

  return (
    <>
      <View testID="player_surface" style={defaultStyles.fill} onClick={overlay.show} />
      <View
        testID="tv_overlay"
        style={[defaultStyles.fill, styles.shade, !isTrickplayVisible && styles.faded]}
        onClick={({ target, currentTarget }) => (target === currentTarget ? overlay.hide() : overlay.show())}
      >
        <View style={[defaultStyles.fill, isLarge && insets, { pointerEvents: 'box-none' }]}>
          <PlayerControlsView
            buttonsVisibility={buttonsVisibility}
            handlers={allHandlers}
            paused={paused}
            landscape={landscape}
            startInset={props.startInset}
            renderDetails={(titleLineCount) =>
              currentEvent && <MediaDetails media={currentEvent} titleLineCount={titleLineCount} />
            }
            progressBar={
              landscape &&
              currentEvent &&
              playedMedia && (
                <PlayerProgressBarSmart
                  media={currentEvent}
                  playedMedia={playedMedia}
                  steering={steering}
                  visible={isTrickplayVisible}
                  onDragChange={props.onProgressBarHoldChange}
                />
              )
            }
          />
        </View>
      </View>
      {hasNotice && (
        <View style={[defaultStyles.fill, styles.centred]}>
          <TvNotice status={status} onRetry={television.retry} onNextChannel={() => television.zap(1)} />
        </View>
      )}
      {status.isSoundWithheld && !hasNotice && (
        <ZorvanText testID="sound_hint" textType={TextType.BodyBold} style={styles.hint}>
          {t('tvScreen.tapForSound')}
        </ZorvanText>
      )}
      {hasMoreActions && currentEvent && (
        <EventMoreActionsPopup event={currentEvent} onClose={() => setHasMoreActions(false)} />
      )}
    </>
  );
}
