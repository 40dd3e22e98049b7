import { useEffect, useMemo, useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen, isMobile, isMouseAvailable } from '../../../platform/flags';
import { dimensions, motion } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { MediaDetails } from '../controls/MediaDetails';
import { PictureShade } from '../controls/PictureShade';
import type { PlaybackSteering } from '../controls/PlaybackSteering';
import { PlayerButton } from '../controls/PlayerButton';
import { controlsHeight, PlayerControlsView } from '../controls/PlayerControlsView';
import { PlayerProgressBarSmart } from '../controls/PlayerProgressBarSmart';
import { PlayerButtonType } from '../controls/playerButtonConfigs';
import type { PlayerControlsHandlers } from '../controls/playerControls';
import { createPlaybackControlsVisibility, initialPlaybackControlsVisibility } from '../controls/playerControls';
import { useSteeringState } from '../controls/usePlaybackSteering';
import { overlayPanels } from './overlayPanels';
import type { BingeControls, CtaControls, DetailsProps, StartPlayback } from './overlayParts';
import { SeriesDetailsType } from './overlayParts';
import { useContentEnd } from './useContentEnd';
import { useOfferHandlers } from './useOfferHandlers';

const { margins, playerButton, screen } = dimensions;

// Subtitles stand right above the controls, and must stay bright.
const BOTTOM_SHADE_HEIGHT = 1.25 * controlsHeight;
const TOP_SHADE_HEIGHT = 1.5 * dimensions.buttons.icon + dimensions.margins.xLarge;

const styles = createStyles({
  overlay: { pointerEvents: 'box-none' },
  faded: {
    opacity: 0,
    visibility: 'hidden',
    transitionProperty: 'opacity, visibility',
    transitionDuration: `${2 * motion.regularMs}ms`,
  },
  back: {
    position: 'absolute',
    top: screen.container.paddingTop,
    // A finger's button shows no circle: its arrow stands over the edge of what is below.
    start: isMobile
      ? margins.xLarge - (playerButton.width - playerButton.iconSize) / 2
      : screen.container.paddingHorizontal,
    marginHorizontal: 0,
  },
});

interface Props {
  /** What plays. */
  readonly media: MediaObject;
  readonly contentLocation?: string;
  readonly steering: PlaybackSteering;
  readonly playerControlsHandlers: PlayerControlsHandlers;
  readonly isReady: boolean;
  readonly hasEnded: boolean;
  /** A message stands in place of the picture. */
  readonly hasNotice: boolean;
  readonly visible: boolean;
  readonly showPlayerOverlay: () => void;
  readonly hidePlayerOverlay: () => void;
  readonly isProgressBarHeld: boolean;
  readonly onProgressBarHoldChange: (isHeld: boolean) => void;
  readonly onBack: () => void;
  readonly startPlayback: StartPlayback;
  /** It was asked to play something else, and hasn't begun. */
  readonly isStarting: boolean;
  readonly bingeControls: BingeControls;
  readonly ctaControls: CtaControls;
  readonly googleAdVisible?: boolean;
}

/** Lies over the picture: the controls, what is said of the media, and what is offered next. */
export function MediaOverlay(props: Props) {
  const { media, contentLocation, steering, visible, hasNotice, isReady, onBack } = props;
  const { bingeControls, showPlayerOverlay, hidePlayerOverlay } = props;
  const { bingeActive, isEpisode, shouldShowBinge } = bingeControls;
  const paused = useSteeringState(steering, (playback) => playback.paused);
  const rewindSpeed = useSteeringState(steering, (playback) => playback.rewindSpeed);
  const limitations = useSteeringState(steering, (playback) => playback.limitations);
  const hasTracks = useSteeringState(steering, (playback) => playback.hasTracks);

  const [hasEpisodeList, setHasEpisodeList] = useState(false);
  const offer = useOfferHandlers(props);
  const showEpisodes = useFunction((isShown: boolean) => {
    setHasEpisodeList(isShown);
    if (isShown) steering.setPaused(true);
  });
  useContentEnd({ ...props, onWatch: offer.onWatch });
  useEffect(() => {
    if (shouldShowBinge && bingeActive) showPlayerOverlay();
  }, [shouldShowBinge, bingeActive, showPlayerOverlay]);

  const isAd = limitations.adBreak !== undefined;
  const hasEpisodes = isEpisode && !isAd;
  const buttonsVisibility = useMemo(
    () => ({
      episodes: hasEpisodes,
      playback: isReady ? createPlaybackControlsVisibility(limitations, hasTracks) : initialPlaybackControlsVisibility,
    }),
    [hasEpisodes, isReady, limitations, hasTracks],
  );
  const handlers = useMemo(
    () => ({ ...props.playerControlsHandlers, showEpisodesOverlayHandler: showEpisodes }),
    [props.playerControlsHandlers, showEpisodes],
  );

  const insets = useSafeAreaInsetsFixed();
  const { isLandscape } = useScreenInfo().orientation;
  const { SeriesDetails, MediaDetailsTemplate, MediaOverlayPiccolo } = overlayPanels;
  const details: DetailsProps = {
    handlers: offer,
    media,
    contentLocation,
    overlayVisible: visible,
    descriptionNumberOfLines: props.googleAdVisible ? 1 : undefined,
  };
  const renderDetails = (titleLineCount?: number) => {
    if (isBigScreen && !isAd && isEpisode && SeriesDetails) {
      const { EpisodeList, Overlay, Binge } = SeriesDetailsType;
      const type = hasEpisodeList ? EpisodeList : Overlay;
      const { episodes, nextEpisode } = bingeControls;
      return (
        <SeriesDetails {...details} type={bingeActive ? Binge : type} episodes={episodes} bingeEpisode={nextEpisode} />
      );
    }
    if (isBigScreen && !isAd && MediaDetailsTemplate) return <MediaDetailsTemplate {...details} />;
    return <MediaDetails media={media} titleLineCount={titleLineCount} />;
  };
  const isPanelOpen = isMobile && MediaOverlayPiccolo !== undefined && (bingeActive || hasEpisodeList);

  return (
    <View
      testID="player_overlay"
      style={[defaultStyles.fill, styles.overlay, !visible && styles.faded]}
      onClick={({ target, currentTarget }) => (target === currentTarget ? hidePlayerOverlay() : showPlayerOverlay())}
    >
      <PictureShade edge="bottom" height={BOTTOM_SHADE_HEIGHT} />
      {isMobile && <PictureShade edge="top" height={TOP_SHADE_HEIGHT} />}
      <View style={[defaultStyles.fill, insets, { pointerEvents: 'box-none' }]}>
        {!hasNotice && !isPanelOpen && (
          <PlayerControlsView
            buttonsVisibility={buttonsVisibility}
            handlers={handlers}
            paused={paused}
            rewindDirection={Math.sign(rewindSpeed) || undefined}
            landscape={isLandscape}
            portraitDetailsPosition="top"
            isProgressBarHeld={props.isProgressBarHeld}
            renderDetails={renderDetails}
            progressBar={
              <PlayerProgressBarSmart
                media={media}
                playedMedia={media}
                steering={steering}
                visible={visible}
                onDragChange={props.onProgressBarHoldChange}
                onPress={handlers.playPauseHandler}
              />
            }
          />
        )}
        {(isMobile || isMouseAvailable) && !isPanelOpen && (
          <PlayerButton buttonType={PlayerButtonType.Back} testID="back" style={styles.back} onPress={onBack} />
        )}
      </View>
      {isMobile && MediaOverlayPiccolo && !hasNotice && !props.isProgressBarHeld && (
        <MediaOverlayPiccolo
          bingeControls={bingeControls}
          media={media}
          contentLocation={contentLocation}
          showEpisodesOverlay={hasEpisodeList}
          detailButtonsHandlers={offer}
          onBackPressed={onBack}
          onSeriesOverlayClose={() => showEpisodes(false)}
        />
      )}
    </View>
  );
}
