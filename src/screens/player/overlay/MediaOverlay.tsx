import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { isFullScreenModeSupported } from '../../../platform/capabilities';
import { isBigScreen, isMobile, isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import type { FocusParentHandle } from '../../../ui/kit/focus/FocusParent';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../../ui/kit/focus/useFocusParent';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import { MediaDetails } from '../controls/MediaDetails';
import { PictureShade } from '../controls/PictureShade';
import type { PlaybackSteering } from '../controls/PlaybackSteering';
import { PlayerButton, touchBackPlace } from '../controls/PlayerButton';
import { controlsHeight, PlayerControlsView } from '../controls/PlayerControlsView';
import { PlayerProgressBarSmart } from '../controls/PlayerProgressBarSmart';
import { PlayerButtonType } from '../controls/playerButtonConfigs';
import type { PlayerControlsHandlers } from '../controls/playerControls';
import { createPlaybackControlsVisibility, initialPlaybackControlsVisibility } from '../controls/playerControls';
import { useSteeringState } from '../controls/usePlaybackSteering';
import { useFullScreenControl } from '../fullScreen/useFullScreenControl';
import { MediaDetailsTemplate, NextEpisodeOffer, preloadEpisodePanels, SeriesDetails } from '../series/panels';
import type { SeriesSeasons } from '../series/SeriesSeasons';
import type { BingeControls } from '../series/useBingeControls';
import type { CtaControls, StartPlayback } from './overlayParts';
import { overlayStyles } from './overlayStyles';
import { useContentEnd } from './useContentEnd';
import { useMoreActions } from './useMoreActions';
import { useOfferHandlers } from './useOfferHandlers';

const { screen } = dimensions;

// Subtitles stand right above the controls, and must stay bright.
const BOTTOM_SHADE_HEIGHT = 1.25 * controlsHeight;
const TOP_SHADE_HEIGHT = 2 * dimensions.buttons.icon + dimensions.margins.xLarge;

const styles = createStyles({
  // A finger beside the controls hides them.
  overlay: { pointerEvents: isMobile ? 'auto' : 'box-none' },
  back: {
    position: 'absolute',
    ...(isMobile ? touchBackPlace : { top: screen.container.paddingTop, start: screen.container.paddingHorizontal }),
    marginHorizontal: 0,
  },
});

interface Props {
  /** What plays. */
  readonly media: MediaObject;
  readonly contentLocation: string;
  readonly steering: PlaybackSteering;
  readonly playerControlsHandlers: PlayerControlsHandlers;
  readonly isReady: boolean;
  readonly hasEnded: boolean;
  /** A message stands in place of the picture. */
  readonly hasNotice: boolean;
  readonly isStalled: boolean;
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
  const { media, steering, visible, hasNotice, isReady, onBack } = props;
  const { bingeControls, showPlayerOverlay, hidePlayerOverlay } = props;
  const { isEpisode, nextEpisode } = bingeControls;
  const paused = useSteeringState(steering, (playback) => playback.paused);
  const rewindSpeed = useSteeringState(steering, (playback) => playback.rewindSpeed);
  const limitations = useSteeringState(steering, (playback) => playback.limitations);
  const hasTracks = useSteeringState(steering, (playback) => playback.hasTracks);
  const canLeavePage = useSteeringState(steering, (playback) => playback.canLeavePage);

  const [hasEpisodeList, setHasEpisodeList] = useState(false);
  const offer = useOfferHandlers(props);
  const wasPlaying = useRef(false);
  const showEpisodes = useFunction((isShown: boolean) => {
    setHasEpisodeList(isShown);
    if (isShown) wasPlaying.current = !paused;
    if (wasPlaying.current) steering.setPaused(isShown);
  });
  useChangeEffect(() => setHasEpisodeList(false), [media.id]);
  useContentEnd({ ...props, onWatch: offer.onWatch });
  const seriesMemory = useRef<SeriesSeasons>(undefined);
  useUnmountEffect(() => seriesMemory.current?.dispose());

  const isEpisodePlaying = isEpisode && isReady;
  useEffect(() => {
    if (isEpisodePlaying) preloadEpisodePanels();
  }, [isEpisodePlaying]);

  const isAd = limitations.adBreak !== undefined;
  const hasEpisodes = isEpisode && !isAd;
  const { toggleHandler, shareMediaHandler, popup } = useMoreActions({
    media,
    contentLocation: props.contentLocation,
    showEpisodes: hasEpisodes ? () => showEpisodes(true) : undefined,
  });
  const { isLandscape } = useScreenInfo().orientation;
  const { enabled, fullScreenModeActive: fillsScreen } = useFullScreenControl();
  // Without the browser's mode, a picture that is held sideways is as large as it gets.
  const canFillScreen = enabled && (isFullScreenModeSupported || !isLandscape || fillsScreen);
  const playback = useMemo(
    () =>
      isReady ? createPlaybackControlsVisibility(limitations, hasTracks, paused) : initialPlaybackControlsVisibility,
    [isReady, limitations, hasTracks, paused],
  );
  const buttonsVisibility = useMemo(
    () => ({
      episodes: hasEpisodes,
      options: toggleHandler !== undefined,
      shareMedia: shareMediaHandler !== undefined,
      pictureInPicture: canLeavePage,
      fullscreen: canFillScreen && !fillsScreen,
      backFromFullscreen: canFillScreen && fillsScreen,
      playback,
    }),
    [hasEpisodes, toggleHandler, shareMediaHandler, canLeavePage, canFillScreen, fillsScreen, playback],
  );
  const handlers = useMemo(
    () => ({
      ...props.playerControlsHandlers,
      showEpisodesOverlayHandler: showEpisodes,
      toggleHandler,
      shareMediaHandler,
    }),
    [props.playerControlsHandlers, showEpisodes, toggleHandler, shareMediaHandler],
  );

  const buttons = useRef<FocusParentHandle>(undefined);
  const isCalledByOk = useRef(false);
  useLayoutEffect(() => {
    if (visible && isCalledByOk.current) buttons.current?.focus({ enterStrategy: 'byPriority' });
    isCalledByOk.current = false;
  }, [visible]);
  const pressBar = () => {
    if (visible) return handlers.playPauseHandler?.();
    isCalledByOk.current = true;
    showPlayerOverlay();
  };

  const insets = useSafeAreaInsetsFixed();
  const descriptionNumberOfLines = props.googleAdVisible ? 1 : undefined;
  const renderDetails = (titleLineCount?: number) => (
    <>
      <MediaDetails media={media} titleLineCount={titleLineCount} />
      {isBigScreen && !isAd && (
        <MediaDetailsTemplate media={media} handlers={offer} descriptionNumberOfLines={descriptionNumberOfLines} />
      )}
    </>
  );
  const offeredEpisode = bingeControls.bingeActive && !props.isStarting ? nextEpisode : undefined;
  const openEpisodes = hasEpisodeList && isTitle(media) && isSeriesEpisode(media) ? media : undefined;
  const isPanelOpen = !hasNotice && Boolean(offeredEpisode ?? openEpisodes);
  const [onAreaReady, focusArea] = useFocusParent();
  const canSteer = !hasNotice && !props.isStarting;
  useChangeEffect(() => {
    // Meanwhile the way back was all that could have the focus, and OK would leave.
    if (canSteer && !isPanelOpen) focusArea({ enterStrategy: 'byPriority' });
  }, [canSteer]);
  const closePanel = () => {
    if (offeredEpisode) offer.onBingeBack();
    else showEpisodes(false);
    return true;
  };
  // The panels of touch devices see to it themselves.
  useBackPressCapture(closePanel, isPanelOpen && !isMobile);

  return (
    <View
      testID="player_overlay"
      style={[defaultStyles.fill, styles.overlay, !visible && overlayStyles.faded]}
      onClick={({ target, currentTarget }) =>
        target === currentTarget && !isPanelOpen ? hidePlayerOverlay() : showPlayerOverlay()
      }
    >
      <PictureShade edge="bottom" height={BOTTOM_SHADE_HEIGHT} />
      {isMobile && <PictureShade edge="top" height={TOP_SHADE_HEIGHT} />}
      <FocusParent debugName="MediaOverlay" onReady={onAreaReady} style={[overlayStyles.area, insets]}>
        {canSteer && !isPanelOpen && (
          <PlayerControlsView
            buttonsVisibility={buttonsVisibility}
            handlers={handlers}
            paused={paused}
            isStalled={props.isStalled}
            rewindDirection={Math.sign(rewindSpeed) || undefined}
            landscape={isLandscape}
            portraitDetailsPosition="top"
            isProgressBarHeld={props.isProgressBarHeld}
            renderDetails={renderDetails}
            onReady={(handle) => {
              buttons.current = handle;
            }}
            progressBar={
              <PlayerProgressBarSmart
                media={media}
                playedMedia={media}
                steering={steering}
                visible={visible}
                onDragChange={props.onProgressBarHoldChange}
                onPress={pressBar}
              />
            }
          />
        )}
        {(isMobile ? !isPanelOpen && !props.isProgressBarHeld : isMouseAvailable && !offeredEpisode) && (
          <PlayerButton
            buttonType={PlayerButtonType.Back}
            testID="back"
            style={styles.back}
            onPress={isPanelOpen ? closePanel : onBack}
          />
        )}
      </FocusParent>
      {isPanelOpen && offeredEpisode && (
        <NextEpisodeOffer
          key={offeredEpisode.id}
          title={offeredEpisode}
          handlers={offer}
          autostarts={!props.hasEnded}
          onClose={onBack}
        />
      )}
      {isPanelOpen && !offeredEpisode && openEpisodes && (
        <SeriesDetails
          media={openEpisodes}
          handlers={offer}
          memory={seriesMemory}
          onClose={() => showEpisodes(false)}
        />
      )}
      {popup}
    </View>
  );
}
