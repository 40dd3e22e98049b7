import { useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentType } from '../../../model/media/mediaTypes';
import type { CastPosition } from '../../../platform/cast';
import { platformServices } from '../../../platform/platformServices';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Separator } from '../../../ui/kit/images/Separator';
import { getProgressBarTimeProps } from '../controls/getProgressBarTimeProps';
import { PlayerButton } from '../controls/PlayerButton';
import { PlayerProgressBar } from '../controls/PlayerProgressBar';
import { PlayerButtonType } from '../controls/playerButtonConfigs';
import { CastPlayPauseButton } from './CastPlayPauseButton';
import type { RemoteControlProps } from './ChromecastRemoteControl';
import { findCastContentType } from './castCustomData';
import { useCast } from './castLink';

const { margins } = dimensions;
const { innerContainer } = laterDimensions.chromecast.remoteControl.expanded;

const styles = createStyles({
  column: { width: '100%', maxWidth: innerContainer.maxWidth, alignSelf: 'center' },
  playback: { direction: 'ltr', flexDirection: 'row', justifyContent: 'space-between' },
  bar: { marginTop: margins.xxxLarge, marginHorizontal: margins.medium },
  separator: { marginVertical: margins.large },
  options: { flexDirection: 'row', justifyContent: 'center' },
});

export function ChromecastRemoteControlExpanded(props: RemoteControlProps) {
  const { media, commands } = props;
  const { event, isPaused, playbackLimitations = {}, castMedia } = useCast();
  const { allowPause, allowSkipBackward, allowSkipForward, allowRestart } = playbackLimitations;
  const [playback, setPlayback] = useState<CastPosition>();
  useEventListener('MediaPlaybackPosition', setPlayback, platformServices.cast?.events);
  const position = playback?.position ?? 0;

  const seekTo = (target: number) => {
    commands.seek(target - position);
    if (playback) setPlayback({ ...playback, position: target });
  };
  const restart = () => {
    if (!isChannel(media)) {
      seekTo(playback?.beginPosition ?? 0);
      return;
    }
    mw.catalog.getCurrentEvent(media).then(
      (current) => castMedia(current, 0, ContentType.TSTV),
      (error: unknown) => Log.warn('Cast', `What is on ${media} is unknown`, error),
    );
  };

  return (
    <View style={styles.column}>
      <View style={styles.playback}>
        <PlayerButton
          buttonType={PlayerButtonType.Restart}
          testID="cast_restart"
          disabled={!allowRestart}
          onPress={restart}
        />
        <PlayerButton
          buttonType={PlayerButtonType.SkipBack10}
          seconds={mw.configuration.playbackSkip}
          testID="cast_back"
          disabled={!allowSkipBackward}
          onPress={commands.skipBack}
        />
        <CastPlayPauseButton isPaused={isPaused} commands={commands} disabled={!allowPause} />
        <PlayerButton buttonType={PlayerButtonType.Stop} testID="cast_stop" onPress={commands.stop} />
        <PlayerButton
          buttonType={PlayerButtonType.SkipForward10}
          seconds={mw.configuration.playbackSkip}
          testID="cast_forward"
          disabled={!allowSkipForward}
          onPress={commands.skipForward}
        />
      </View>
      <View style={styles.bar}>
        <ChromecastRemoteProgressBar media={event ?? media} playback={playback} onTimeChangeRequest={seekTo} />
      </View>
      <Separator horizontal style={styles.separator} />
      <View style={styles.options}>
        <PlayerButton
          buttonType={PlayerButtonType.Cast}
          icon={IconType.CastConnected}
          testID="cast_device"
          onPress={props.onDisconnectPopupOpen}
        />
        <PlayerButton
          buttonType={PlayerButtonType.Subtitle}
          testID="cast_languages"
          onPress={props.onLanguagePopupOpen}
        />
      </View>
    </View>
  );
}

interface ProgressProps {
  readonly media: MediaObject;
  readonly playback: CastPosition | undefined;
  /** In seconds, on the receiver's scale. */
  readonly onTimeChangeRequest: (position: number) => void;
}

export function ChromecastRemoteProgressBar({ media, playback, onTimeChangeRequest }: ProgressProps) {
  const { playbackLimitations = {} } = useCast();
  const { allowSkipBackward, allowSkipForward } = playbackLimitations;
  const { position = 0, beginPosition = 0, endPosition = 0 } = playback ?? {};
  const reported = Object.values(ContentType).find((type) => type === playback?.contentType);
  const contentType = reported ?? findCastContentType(media);
  const chosen = useRef(0);
  const times = getProgressBarTimeProps({
    media,
    contentType,
    adBreak: false,
    currentTime: position,
    streamStartTime: beginPosition,
    streamEndTime: endPosition,
  });
  return (
    <PlayerProgressBar
      {...times}
      currentTime={position}
      seekableStartTime={allowSkipBackward ? beginPosition : position}
      seekableEndTime={allowSkipForward && contentType !== ContentType.LIVE ? endPosition : position}
      interactive={endPosition > beginPosition && Boolean(allowSkipBackward || allowSkipForward)}
      step={mw.configuration.playbackSkip}
      onTimeChangedByUser={(seconds) => {
        chosen.current = seconds;
      }}
      onDragEnd={() => onTimeChangeRequest(chosen.current)}
    />
  );
}
