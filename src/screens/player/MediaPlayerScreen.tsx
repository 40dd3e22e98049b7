import { useEffect, useMemo, useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { isMobile, isMouseAvailable } from '../../platform/flags';
import { PlayerViews } from '../../playback/PlayerViews';
import { RewindDirection } from '../../playback/rewinder/rewinderTypes';
import { dimensions, motion } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useNavigation, useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { isHoverIntended } from '../../ui/kit/focus/pointer';
import { IconType } from '../../ui/kit/icon/IconType';
import { GradientFill } from '../../ui/kit/images/GradientFill';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { Spinner } from '../../ui/kit/Spinner';
import { AdBreakShortDetailsView } from './controls/AdBreakShortDetailsView';
import { Fingerprint } from './controls/Fingerprint';
import { MediaDetails } from './controls/MediaDetails';
import { PlayerButton } from './controls/PlayerButton';
import { controlsHeight, PlayerControlsView } from './controls/PlayerControlsView';
import { PlayerProgressBarSmart } from './controls/PlayerProgressBarSmart';
import { PlayerButtonType } from './controls/playerButtonConfigs';
import { createPlaybackControlsVisibility, initialPlaybackControlsVisibility } from './controls/playerControls';
import { usePlaybackKeys } from './controls/usePlaybackKeys';
import { usePlaybackSteering, useSteeringState } from './controls/usePlaybackSteering';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';
import { PlayerErrorBanner } from './PlayerErrorBanner';
import { PlayerView } from './PlayerView';
import { useKeyReports } from './useKeyReports';
import { useLasting } from './useLasting';
import { useOverlayVisibility } from './useOverlayVisibility';
import { usePlayerErrorHandling } from './usePlayerErrorHandling';
import { useViewing } from './useViewing';

const SPINNER_AFTER_MS = 500;
/** Most pauses in the middle are over by then. */
const STALL_SPINNER_AFTER_MS = 2000;

const { margins, opacity, playerButton, screen } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    screen: { overflow: 'hidden', backgroundColor: playerScreen.background },
    centred: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
    overlay: { backgroundColor: transparent(playerScreen.background, opacity.xlow), pointerEvents: 'box-none' },
    shade: { top: '60%' },
    shadeColors: ['transparent', playerScreen.overlay],
    faded: {
      opacity: 0,
      visibility: 'hidden',
      transitionProperty: 'opacity, visibility',
      transitionDuration: `${2 * motion.regularMs}ms`,
    },
    withoutCursor: { cursor: 'none' },
    back: {
      position: 'absolute',
      top: screen.container.paddingTop,
      // A finger's button shows no circle: its arrow stands over the edge of what is below.
      start: isMobile
        ? margins.xLarge - (playerButton.width - playerButton.iconSize) / 2
        : screen.container.paddingHorizontal,
      marginHorizontal: 0,
    },
  }),
);

/** Plays everything that is not watched live, and closes at its end. */
export function MediaPlayerScreen() {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { goBack } = useNavigation();
  const params = useRouteParams<AppRoutes.MediaPlayer>();
  const { state, viewing } = useViewing(params.source, params);
  const { media, error, isBlocked, isReady, hasEnded } = state;
  const errorMessage = usePlayerErrorHandling(error);
  useKeyReports();

  useEffect(() => {
    if (hasEnded) goBack();
  }, [hasEnded, goBack]);

  const steering = usePlaybackSteering(mw.players.main);
  const paused = useSteeringState(steering, (playback) => playback.paused);
  const rewindSpeed = useSteeringState(steering, (playback) => playback.rewindSpeed);
  const limitations = useSteeringState(steering, (playback) => playback.limitations);
  const hasTracks = useSteeringState(steering, (playback) => playback.hasTracks);
  const { adBreak } = limitations;

  const [isSeeking, setIsSeeking] = useState(false);
  const [isChoosingLanguage, setIsChoosingLanguage] = useState(false);
  const hasNotice = Boolean(error || isBlocked);
  const isStarting = useLasting(!hasNotice && !isReady, SPINNER_AFTER_MS);
  const isStalled = useLasting(!hasNotice && isReady === true && state.isBuffering === true, STALL_SPINNER_AFTER_MS);
  const isInUse = paused || isSeeking || rewindSpeed !== 0 || isChoosingLanguage;
  const overlay = useOverlayVisibility(hasNotice || !isReady || isInUse);
  useEventListener('NativeActionEvent', overlay.show, nativeActionEmitter);
  // The Tab key is the browser's own, and finds only what is shown.
  useEventListener('keydown', ({ key }) => key === 'Tab' && overlay.show(), window);

  const leave = useFunction(() => goBack());
  const handlers = useMemo(() => {
    const step = mw.configuration.playbackSkip;
    return {
      playPauseHandler: () => steering.togglePause(),
      skipBackHandler: () => steering.skip(-step),
      skipForwardHandler: () => steering.skip(step),
      fastBackwardsHandler: () => steering.rewind(RewindDirection.FastBackwards),
      fastForwardHandler: () => steering.rewind(RewindDirection.FastForward),
      restartHandler: () => steering.restart(),
      subtitleHandler: () => setIsChoosingLanguage(true),
      mutePlayerHandler: toggleMute,
      stopHandler: leave,
    };
  }, [steering, leave]);
  usePlaybackKeys(steering, handlers);
  const buttonsVisibility = useMemo(
    () => ({
      playback: isReady ? createPlaybackControlsVisibility(limitations, hasTracks) : initialPlaybackControlsVisibility,
    }),
    [isReady, limitations, hasTracks],
  );

  const insets = useSafeAreaInsetsFixed();
  const { isLandscape } = useScreenInfo().orientation;
  const retry = { text: t('common.retry'), testID: 'button_retry', onPress: () => viewing.play(), highlighted: true };
  const giveUp = { text: t('common.back'), testID: 'button_leave', onPress: leave };

  return (
    <ZorvanScreenContainer
      testID="screen_media_player"
      style={styles.screen}
      menuState={STBMenuState.Hidden}
      allowedOrientations="all"
      hideMobileMenu
      safeAreaDisabled
    >
      <View style={defaultStyles.fill} onMouseMove={(event) => !isMobile && isHoverIntended(event) && overlay.show()}>
        <PlayerView viewId={PlayerViews.Fullscreen} coveredHeight={overlay.isVisible ? controlsHeight : 0} />
        <Fingerprint />
        <View
          testID="player_surface"
          data-focused={isMobile || overlay.isVisible ? undefined : true}
          style={[defaultStyles.fill, !overlay.isVisible && styles.withoutCursor]}
          onClick={overlay.show}
        />
        <View
          testID="player_overlay"
          style={[defaultStyles.fill, styles.overlay, !overlay.isVisible && styles.faded]}
          onClick={({ target, currentTarget }) => (target === currentTarget ? overlay.hide() : overlay.show())}
        >
          <GradientFill colors={styles.shadeColors} style={styles.shade} />
          <View style={[defaultStyles.fill, insets, { pointerEvents: 'box-none' }]}>
            {!hasNotice && (
              <PlayerControlsView
                buttonsVisibility={buttonsVisibility}
                handlers={handlers}
                paused={paused}
                rewindDirection={Math.sign(rewindSpeed) || undefined}
                landscape={isLandscape}
                renderDetails={(titleLineCount) => <MediaDetails media={media} titleLineCount={titleLineCount} />}
                progressBar={
                  <PlayerProgressBarSmart
                    media={media}
                    playedMedia={media}
                    steering={steering}
                    visible={overlay.isVisible}
                    onDragChange={setIsSeeking}
                    onPress={handlers.playPauseHandler}
                  />
                }
              />
            )}
            {(isMobile || isMouseAvailable) && (
              <PlayerButton buttonType={PlayerButtonType.Back} testID="back" style={styles.back} onPress={leave} />
            )}
          </View>
        </View>
        <View style={[defaultStyles.fill, styles.centred]}>
          {(isStarting || isStalled) && <Spinner />}
          {errorMessage ? (
            <PlayerErrorBanner
              icon={IconType.WarningCircle}
              {...errorMessage}
              restoreState={state.restoreState}
              actions={[retry, giveUp]}
            />
          ) : (
            isBlocked && (
              <PlayerErrorBanner icon={IconType.Lock} title={t('tvScreen.blockedTitle')} actions={[giveUp]} />
            )
          )}
        </View>
        {adBreak && !hasNotice && <AdBreakShortDetailsView adBreak={adBreak} />}
        {isChoosingLanguage && !hasNotice && <LanguageSelectionPopup onClose={() => setIsChoosingLanguage(false)} />}
      </View>
    </ZorvanScreenContainer>
  );
}

function toggleMute(): void {
  const player = mw.players.main;
  player
    .setAudioMuted(!player.isAudioMuted())
    .catch((error: unknown) => Log.error('MediaPlayerScreen', 'The player refused', error));
}
