/*
 * Draws one reel: its poster, the video over it while the reel is the current one, and an overlay
 * with title, duration and name while it stands still. All of it follows from the props: the
 * status inside playback yields the still, silent and waiting states, which choose between
 * overlay, sound hint and spinner. A surface drawn last takes the taps and gives them to
 * useReelTap, which passes them on to onPress unless they only bring the sound. The header's
 * measures are exported so that the title here and the buttons of ReelHeader share one row.
 */
import { useTranslation } from '../../i18n/useTranslation';
import { getFormattedDuration } from '../../i18n/wording/mediaTimes';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Size } from '../../model/pictures/Picture';
import { isPhone } from '../../platform/flags';
import { PlayerViews } from '../../playback/PlayerViews';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useMenuSafeAreaPadding } from '../../ui/foundation/navigation/bottomSpace';
import { TextType } from '../../ui/foundation/text/TextType';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { PictureInPictureGuard } from '../../ui/frame/screen/PictureInPictureGuard';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { getShownName } from '../browse/info/mediaInfo';
import { FadingPicture } from '../browse/tiles/FadingPicture';
import { PictureSign } from '../browse/tiles/Tile';
import { PictureNote } from '../player/controls/PictureNote';
import { PlaybackWait } from '../player/PlaybackWait';
import { PlayerView } from '../player/PlayerView';
import type { ReelFeedState } from './ReelFeed';
import { calculatePosterSize, getReelPosterUrl } from './reelPoster';
import { useHasWayBack } from './useHasWayBack';
import { useReelTap } from './useReelTap';
import '../browse/tiles/tiles.css';
import './reels.css';

const { margins, opacity, radius } = dimensions;

/** Of the rows at the top, with the buttons at their ends. */
export const reelHeader = { height: 44, margin: margins.xxLarge } as const;

const PLAY_ICON_SIZE = isPhone ? 25 : 35;
const PLAY_DISC_SIZE = isPhone ? 80 : 120;

/**
 * The title begins one margin and one header height in from either side, which leaves a square of
 * 44 for a button at each end and keeps it centred even when only one button shows. On the
 * surface, pan-y leaves upright swipes to the browser, so the list still scrolls under a finger
 * that starts there.
 */
const stylesUpdater = new LaterStylesUpdater(({ playerScreen, overlayMediaDetails }) =>
  createStyles({
    shade: { backgroundColor: transparent(playerScreen.background, opacity.high) },
    centred: { alignItems: 'center', justifyContent: 'center' },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      width: PLAY_DISC_SIZE,
      height: PLAY_DISC_SIZE,
      borderRadius: radius.max,
      backgroundColor: transparent(playerScreen.background, opacity.high),
    },
    iconColor: playerScreen.closeIcon,
    header: {
      position: 'absolute',
      start: reelHeader.margin + reelHeader.height,
      end: reelHeader.margin + reelHeader.height,
      height: reelHeader.height,
      justifyContent: 'center',
      paddingHorizontal: margins.medium,
    },
    texts: { position: 'absolute', start: reelHeader.margin, end: reelHeader.margin },
    text: { color: overlayMediaDetails.text.mobile },
    titleText: { color: overlayMediaDetails.text.mobile, textAlign: 'center' },
    duration: { color: overlayMediaDetails.text.mobile, opacity: opacity.xxhigh, marginBottom: margins.small },
    surface: { touchAction: 'pan-y', cursor: 'pointer' },
  }),
);

interface ReelPageProps {
  readonly reel: MediaObject;
  readonly screen: Size;
  /** Of the row or the menu item that has led here. */
  readonly title: string;
  /** Absent while another reel plays. */
  readonly playback: ReelFeedState | undefined;
  /**
   * Called for a tap that does more than bring the sound. The list answers it with the feed's
   * press, which plays, pauses, tries again or asks for the unlocking.
   */
  readonly onPress: () => void;
}

/** A reel's picture, then its video, and what it is while that stands still. */
export function ReelPage({ reel, screen, title, playback, onPress }: ReelPageProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const insets = useSafeAreaInsetsFixed();
  const menuHeight = useMenuSafeAreaPadding();
  // ReelScreen hides the menu by the same hook. With a way back only the safe area has to be
  // cleared, and otherwise the texts must stay above the menu.
  const bottom = useHasWayBack() ? insets.bottom : menuHeight;
  const header = [styles.header, { top: reelHeader.margin + insets.top }];
  // Poster and video get the same size, so the video covers the picture exactly when it appears.
  const size = calculatePosterSize(screen);
  // A page without playback and a reel that has just begun, whose status is still empty, both read
  // as not ready, so the poster is what they show.
  const { isReady = false, isBuffering = false, isSoundWithheld = false, error } = playback?.status ?? {};
  // Asked at each render and not kept, because a lock can close again while the page stays
  // mounted.
  const isBlocked = reel.isBlocked();
  // A blocked reel counts as still although isPaused is false, since the feed returns before
  // playing it. Without that case the viewer would see a spinner that never ends instead of the
  // lock. A page that isn't the current one is never still, so its overlay stays hidden.
  const isStill = playback !== undefined && (playback.isPaused || error !== undefined || isBlocked);
  // A paused reel must not count as silent: useReelTap would take the tap as one for the sound,
  // and the reel could not be resumed by it.
  const isSilent = isSoundWithheld && !isStill;
  const tap = useReelTap(isSilent, onPress);
  // The overlay stays mounted and only its class changes, so aria-hidden has to keep its texts
  // from screen readers while the reel plays. The spinner needs a reel that isn't still: paused in
  // the middle of buffering, it shows the overlay alone.
  return (
    <>
      <div className="reel-poster" style={size}>
        <FadingPicture
          url={getReelPosterUrl(reel, screen)}
          className="tile-picture"
          fallback={
            <View style={[defaultStyles.fill, styles.centred]}>
              <PictureSign media={reel} />
            </View>
          }
        />
        {playback && (
          <div className={isReady ? 'reel-video reel-video-ready' : 'reel-video'} data-testid="reel_player_view">
            <PlayerView viewId={PlayerViews.Reel} size={size} />
          </div>
        )}
      </div>
      <PictureInPictureGuard>
        <div
          className={isStill ? 'reel-overlay reel-overlay-visible' : 'reel-overlay'}
          aria-hidden={!isStill}
          data-testid={isStill ? 'reel_details' : undefined}
        >
          <View style={[defaultStyles.fill, styles.shade, styles.centred]}>
            <View style={styles.disc}>
              <Icon
                type={isBlocked ? IconType.Lock : IconType.PlaySolid}
                size={PLAY_ICON_SIZE}
                color={styles.iconColor}
              />
            </View>
          </View>
          <View style={header}>
            <ZorvanText textType={TextType.Headline} numberOfLines={1} style={styles.titleText}>
              {title}
            </ZorvanText>
          </View>
          <View style={[styles.texts, { bottom: reelHeader.margin + bottom }]}>
            <ZorvanText textType={TextType.ReelDuration} style={styles.duration}>
              {getFormattedDuration(reel)}
            </ZorvanText>
            <ZorvanText textType={TextType.ReelDescription} numberOfLines={isPhone ? 3 : 2} style={styles.text}>
              {getShownName(reel)}
            </ZorvanText>
          </View>
        </div>
        {playback && (
          <>
            <View style={[defaultStyles.fill, styles.centred]}>
              <PlaybackWait isWaiting={!isStill && (!isReady || isBuffering)} hasPicture={isReady} />
            </View>
            {isSilent && (
              <View style={header}>
                <PictureNote testID="sound_hint" place={{}}>
                  {t('tvScreen.tapForSound')}
                </PictureNote>
              </View>
            )}
            <View
              role="button"
              testID="reel_surface"
              aria-label={t(isBlocked ? 'common.enterPin' : isStill ? 'player.controls.play' : 'player.controls.pause')}
              style={[defaultStyles.fill, styles.surface]}
              {...tap}
            />
          </>
        )}
      </PictureInPictureGuard>
    </>
  );
}
