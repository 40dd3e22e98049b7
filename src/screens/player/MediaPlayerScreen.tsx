import { useEffect, useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { useTranslation } from '../../i18n/useTranslation';
import { isMobile, isMouseAvailable } from '../../platform/flags';
import { PlayerViews } from '../../playback/PlayerViews';
import { dimensions, motion } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useNavigation, useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { isHoverIntended } from '../../ui/kit/focus/pointer';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { Spinner } from '../../ui/kit/Spinner';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';
import { MediaControls } from './MediaControls';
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

const { margins, screen, buttons, radius } = dimensions;
const { paddingHorizontal, paddingTop } = screen.container;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) => {
  const pill = { position: 'absolute', top: paddingTop, borderRadius: radius.max } as const;
  const centred = { alignItems: 'center', justifyContent: 'center' } as const;
  return createStyles({
    screen: { overflow: 'hidden', backgroundColor: playerScreen.background },
    centred: { ...centred, pointerEvents: 'box-none' },
    overlay: { justifyContent: 'flex-end', paddingHorizontal, paddingVertical: paddingTop, pointerEvents: 'box-none' },
    faded: {
      opacity: 0,
      visibility: 'hidden',
      transitionProperty: 'opacity, visibility',
      transitionDuration: `${2 * motion.regularMs}ms`,
    },
    back: {
      ...pill,
      ...centred,
      start: paddingHorizontal,
      width: buttons.icon,
      height: buttons.icon,
      backgroundColor: playerScreen.overlay,
      cursor: 'pointer',
    },
    adNotice: {
      ...pill,
      alignSelf: 'center',
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.medium,
      backgroundColor: playerScreen.overlay,
    },
  });
});

/** Plays everything that is not watched live, and closes at its end. */
export function MediaPlayerScreen() {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { goBack } = useNavigation();
  const params = useRouteParams<AppRoutes.MediaPlayer>();
  const { state, viewing } = useViewing(params.source, params);
  const { error, isBlocked, isReady, hasEnded } = state;
  const { adBreak } = state.limitations;
  const errorMessage = usePlayerErrorHandling(error);
  useKeyReports();

  useEffect(() => {
    if (hasEnded) goBack();
  }, [hasEnded, goBack]);

  const [isChoosingLanguage, setIsChoosingLanguage] = useState(false);
  const hasNotice = Boolean(error || isBlocked);
  const isStarting = useLasting(!hasNotice && !isReady, SPINNER_AFTER_MS);
  const isStalled = useLasting(!hasNotice && isReady === true && state.isBuffering === true, STALL_SPINNER_AFTER_MS);
  const isInUse = state.isPaused || state.target !== undefined || isChoosingLanguage;
  const overlay = useOverlayVisibility(hasNotice || !isReady || isInUse);
  useEventListener('NativeActionEvent', overlay.show, nativeActionEmitter);
  const insets = useSafeAreaInsetsFixed();

  const retry = { text: t('common.retry'), testID: 'button_retry', onPress: () => viewing.play(), highlighted: true };
  const leave = { text: t('common.back'), testID: 'button_leave', onPress: () => goBack() };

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
        <PlayerView viewId={PlayerViews.Fullscreen} />
        <View
          testID="player_surface"
          data-focused={isMobile || overlay.isVisible ? undefined : true}
          style={defaultStyles.fill}
          onClick={overlay.isVisible ? overlay.hide : overlay.show}
        />
        <View
          testID="player_overlay"
          style={[defaultStyles.fill, insets, styles.overlay, !overlay.isVisible && styles.faded]}
          onClick={overlay.show}
        >
          {(isMobile || isMouseAvailable) && (
            <View
              role="button"
              aria-label={leave.text}
              testID="button_back"
              style={styles.back}
              onClick={leave.onPress}
            >
              <Icon type={IconType.BackMobile} />
            </View>
          )}
          {!hasNotice && (
            <MediaControls
              viewing={viewing}
              state={state}
              isVisible={overlay.isVisible}
              onChooseLanguage={() => setIsChoosingLanguage(true)}
            />
          )}
        </View>
        <View style={[defaultStyles.fill, styles.centred]}>
          {(isStarting || isStalled) && <Spinner />}
          {errorMessage ? (
            <PlayerErrorBanner icon={IconType.WarningCircle} {...errorMessage} actions={[retry, leave]} />
          ) : (
            isBlocked && <PlayerErrorBanner icon={IconType.Lock} title={t('tvScreen.blockedTitle')} actions={[leave]} />
          )}
        </View>
        {adBreak && !hasNotice && (
          <ZorvanText testID="ad_notice" textType={TextType.BodyBold} style={styles.adNotice}>
            {t('mediaPlayer.adBreak', { index: adBreak.currentAdIndex + 1, numberOfAds: adBreak.numberOfAds })}
          </ZorvanText>
        )}
        {isChoosingLanguage && !hasNotice && <LanguageSelectionPopup onClose={() => setIsChoosingLanguage(false)} />}
      </View>
    </ZorvanScreenContainer>
  );
}
