import { useEffect, useState } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isMobile, isMouseAvailable } from '../../platform/flags';
import { PlayerViews } from '../../playback/PlayerViews';
import { dimensions, motion } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useViewSize } from '../../ui/foundation/hooks/useViewLayout';
import { useMenuSafeAreaPadding } from '../../ui/foundation/navigation/bottomSpace';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { Spinner } from '../../ui/kit/Spinner';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { Fingerprint } from '../player/controls/Fingerprint';
import { PlayerView } from '../player/PlayerView';
import { useLasting } from '../player/useLasting';
import { backdropStyles, ChannelBackdrop } from './ChannelBackdrop';
import { bannerStyles, ChannelBanner } from './ChannelBanner';
import { PointerControls } from './PointerControls';
import { useTelevision } from './Television';
import { TelevisionProvider } from './TelevisionProvider';
import { TvInput } from './TvInput';
import { TvNotice } from './TvNotice';

const BACKDROP_AFTER_MS = 500;
/** Mounting the first banner takes a television as long as starting the stream, so the picture goes first. */
const BANNER_AFTER_PICTURE_MS = 100;
const SPINNER_AFTER_MS = 2000;

const { margins, screen } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    screen: { overflow: 'hidden', backgroundColor: playerScreen.background },
    centred: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
    overlay: {
      paddingHorizontal: screen.container.paddingHorizontal,
      paddingVertical: screen.container.paddingTop,
      pointerEvents: 'box-none',
    },
    faded: {
      opacity: 0,
      visibility: 'hidden',
      transitionProperty: 'opacity, visibility',
      transitionDuration: `${2 * motion.regularMs}ms`,
    },
    middle: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
    hint: {
      position: 'absolute',
      top: screen.container.paddingTop + dimensions.buttons.icon + margins.large,
      alignSelf: 'center',
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.medium,
      borderRadius: dimensions.radius.max,
      backgroundColor: playerScreen.overlay,
      pointerEvents: 'none',
    },
  }),
);

/** Compiling a style makes the browser go over the whole page again, which had better not wait for a key. */
export function prepareStyles(): void {
  for (const updater of [stylesUpdater, bannerStyles, backdropStyles]) updater.getStyles();
}

/** Live television on the whole screen. */
export function TvScreen() {
  return (
    <TelevisionProvider>
      <TvScreenBody />
    </TelevisionProvider>
  );
}

function TvScreenBody() {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { currentChannel: channel, status, overlay, ...television } = useTelevision();

  const hasNotice = Boolean(status.error || status.block?.blocked);
  const isTuning = !hasNotice && !status.isReady;
  const isRadioOn = !hasNotice && !isTuning && channel?.isRadio === true;
  const hasBackdrop = useLasting(isTuning, BACKDROP_AFTER_MS) || isRadioOn;
  const isStalled = useLasting(!hasNotice && !isTuning && status.isBuffering === true, SPINNER_AFTER_MS);
  const isOverlayVisible = overlay.isVisible || hasNotice || isTuning;

  const [openingChannel, setOpeningChannel] = useState(channel);
  if (!openingChannel && channel) setOpeningChannel(channel);
  const [hasBanner, setHasBanner] = useState(false);
  const hasSettled = useLasting(!isTuning, BANNER_AFTER_PICTURE_MS);
  if (!hasBanner && (hasSettled || hasBackdrop || channel !== openingChannel)) setHasBanner(true);

  const goBack = useFunction(() => navigation.goBack());
  // Where the menu begins with television nothing lies behind it, and only the menu leads on.
  const onBack = navigation.canGoBack() ? goBack : undefined;
  const [bannerSize, measureBanner] = useViewSize();
  const bannerRoom = bannerSize.height + screen.container.paddingTop;
  const insets = useSafeAreaInsetsFixed();
  const tabBarHeight = useMenuSafeAreaPadding();
  const edges = isMobile && !onBack ? { ...insets, bottom: tabBarHeight } : insets;
  const toggleOverlay = useFunction(() => (isOverlayVisible ? overlay.hide() : overlay.show()));
  // Not with the key: whatever is drawn then keeps the picture waiting.
  const { show } = overlay;
  useEffect(() => {
    if (channel) show();
  }, [channel, show]);

  return (
    <ZorvanScreenContainer
      testID="screen_zapper"
      style={styles.screen}
      menuState={STBMenuState.Hidden}
      allowedOrientations="all"
      hideMobileMenu={onBack !== undefined || !isOverlayVisible}
      safeAreaDisabled
    >
      {channel && hasBackdrop && <ChannelBackdrop channel={channel} isPlaying={isRadioOn && !isStalled} />}
      <PlayerView viewId={PlayerViews.Zapper} coveredHeight={isOverlayVisible && hasBanner ? bannerRoom : 0} />
      <Fingerprint />
      {isStalled && !isRadioOn && (
        <View style={[defaultStyles.fill, styles.centred]}>
          <Spinner />
        </View>
      )}
      <TvInput
        isCovered={hasNotice}
        onZap={television.zap}
        onZapKeyRelease={television.endZap}
        onShowOverlay={overlay.show}
        onToggleOverlay={toggleOverlay}
      />
      <View testID="tv_overlay" style={[defaultStyles.fill, edges, styles.overlay, !isOverlayVisible && styles.faded]}>
        {(isMobile || isMouseAvailable) && <PointerControls onBack={onBack} onZap={television.zap} />}
        <View style={styles.middle}>
          {hasNotice && (
            <TvNotice
              status={status}
              onRetry={television.retry}
              onNextChannel={() => television.zap(1)}
              onBack={onBack}
            />
          )}
        </View>
        {channel && hasBanner && (
          <View onLayout={measureBanner}>
            <ChannelBanner channel={channel} />
          </View>
        )}
      </View>
      {status.isSoundWithheld && !hasNotice && (
        <ZorvanText testID="sound_hint" textType={TextType.BodyBold} style={styles.hint}>
          {t(isMobile ? 'tvScreen.tapForSound' : 'tvScreen.pressForSound')}
        </ZorvanText>
      )}
    </ZorvanScreenContainer>
  );
}
