import { useCallback, useSyncExternalStore } from 'react';
import { doNothing } from '../../core/stableDefaults';
import { useTranslation } from '../../i18n/useTranslation';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlayerViews } from '../../playback/PlayerViews';
import { ChromecastRemoteProgressBar } from '../../screens/player/cast/ChromecastRemoteControlExpanded';
import { MediaDetails } from '../../screens/player/controls/MediaDetails';
import { PictureShade } from '../../screens/player/controls/PictureShade';
import { useSteeringState } from '../../screens/player/controls/usePlaybackSteering';
import { PlaybackWait } from '../../screens/player/PlaybackWait';
import { PlayerView } from '../../screens/player/PlayerView';
import { useOverlayVisibility } from '../../screens/player/useOverlayVisibility';
import { useCurrentEvent } from '../../screens/tv/useCurrentEvent';
import { Canvas } from '../../ui/foundation/Canvas';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { Logo } from '../../ui/frame/brand/Logo';
import { FocusGuard } from '../../ui/kit/focus/FocusParent';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { Notice } from '../../ui/kit/modal/Notice';
import { Spinner } from '../../ui/kit/Spinner';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import type { ReceivedPlayback } from './ReceivedPlayback';
import type { Receiver } from './Receiver';

const { margins, icon, screen } = dimensions;

const styles = createStyles({
  picture: { ...defaultStyles.fill, color: 'white', backgroundColor: 'black' },
  centred: { ...defaultStyles.fill, alignItems: 'center', justifyContent: 'center' },
  hint: { flexDirection: 'row', alignItems: 'center', marginTop: margins.xxxLarge },
  hintText: { marginStart: margins.large },
  lowerEdge: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    paddingTop: margins.xxxxLarge,
    paddingHorizontal: screen.container.paddingHorizontal,
    paddingBottom: margins.xxxLarge,
  },
  bar: { marginTop: margins.xxxxLarge },
});

/** What a television shows that is connected to a sender. */
export function ReceiverScreen({ receiver }: { readonly receiver: Receiver }) {
  const { isRtl } = useTranslation();
  const subscribe = useCallback((notify: () => void) => receiver.on('change', notify), [receiver]);
  const state = useSyncExternalStore(subscribe, receiver.getState);
  return (
    <Canvas isRtl={isRtl}>
      <FocusGuard active={false}>
        {typeof state === 'object' ? (
          <Picture playback={state} />
        ) : (
          <View testID={`receiver_${state}`} style={styles.centred}>
            <Logo height={108} />
            <View style={styles.hint}>
              {state === 'loading' ? (
                <Spinner />
              ) : (
                <>
                  <Icon type={state === 'free' ? IconType.Cast : IconType.CastConnected} size={icon.large} />
                  <ZorvanText textType={TextType.Title1} style={styles.hintText}>
                    {state === 'free' ? 'Ready to cast' : 'Connected'}
                  </ZorvanText>
                </>
              )}
            </View>
          </View>
        )}
      </FocusGuard>
    </Canvas>
  );
}

function Picture({ playback }: { readonly playback: ReceivedPlayback }) {
  const { screening, steering } = playback;
  const { t } = useTranslation();
  const subscribe = useCallback((notify: () => void) => screening.on('change', notify), [screening]);
  const { media, status } = useSyncExternalStore(subscribe, () => screening.getState());
  const { isReady = false, isBuffering = false, block } = status;
  const isBlocked = block?.blocked === true;
  const event = useCurrentEvent(isChannel(media) ? media : undefined);
  const paused = useSteeringState(steering, ({ paused }) => paused);
  const { isVisible } = useOverlayVisibility(!isReady, paused);
  return (
    <View testID="receiver_picture" style={styles.picture}>
      <PlayerView viewId={PlayerViews.Fullscreen} />
      <View style={styles.centred}>
        {isBlocked && <Notice icon={IconType.Lock} title={t('tvScreen.blockedTitle')} />}
        {!isBlocked && paused && <Icon type={IconType.Pause} size={icon.xxxLarge} shadow />}
        <PlaybackWait isWaiting={!isBlocked && (!isReady || isBuffering)} hasPicture={isReady} />
      </View>
      {isVisible && !isBlocked && <Facts playback={playback} media={event ?? media} />}
    </View>
  );
}

function Facts({ playback, media }: { readonly playback: ReceivedPlayback; readonly media: MediaObject }) {
  useSteeringState(playback.steering, ({ currentTime }) => currentTime);
  return (
    <View style={styles.lowerEdge}>
      <PictureShade />
      <MediaDetails media={media} />
      <View style={styles.bar}>
        <ChromecastRemoteProgressBar media={media} playback={playback.getPosition()} onTimeChangeRequest={doNothing} />
      </View>
    </View>
  );
}
