import { memo, useRef } from 'react';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentType } from '../../../model/media/mediaTypes';
import { invalidInterval, useNowDate } from '../../../ui/foundation/mwHooks/useNowDate';
import { getProgressBarTimeProps } from './getProgressBarTimeProps';
import type { PlaybackSteering } from './PlaybackSteering';
import { PlayerProgressBar } from './PlayerProgressBar';
import { useProgress } from './usePlaybackSteering';

const CLOCK_SECONDS = 10;

interface Props {
  /** Whose progress is drawn: on live television the programme. */
  readonly media: MediaObject;
  /** What the player must be playing for the bar to follow it: on live television the channel. */
  readonly playedMedia: MediaObject;
  readonly steering: PlaybackSteering;
  /** The overlay that holds the bar is seen. Otherwise nothing of it is drawn anew. */
  readonly visible: boolean;
  /** True when the viewer begins to seek. Then the overlay must stay. */
  readonly onDragChange?: (
    isDragging: boolean,
    end?: { readonly canceled: boolean; readonly focused?: boolean },
  ) => void;
  readonly onPress?: () => void;
}

/** Follows the player, and lets the viewer seek where that is allowed. */
export const PlayerProgressBarSmart = memo(function PlayerProgressBarSmart({
  media,
  playedMedia,
  steering,
  visible,
  onDragChange,
  onPress,
}: Props) {
  const state = useProgress(steering, visible);
  const isFollowing = playedMedia.equals(state.playedMedia);
  const isUnbought = isEvent(media) && media.isUnbought;
  // Nothing plays, but the programme goes on.
  const now = useNowDate(visible && isUnbought && media.isNow ? CLOCK_SECONDS : invalidInterval);
  const userTime = useRef(0);

  const { allowPause, allowSkipBackward, allowSkipForward, adBreak, adBreaksRanges = [] } = state.limitations;
  const { contentType, rewindSpeed } = state;
  // A banner's preview may still be on the player.
  const { streamStartTime, streamEndTime } = isFollowing ? state : { streamStartTime: 0, streamEndTime: 0 };
  const position = isUnbought ? now.getTime() / SECOND_MS : state.currentTime;
  const times = getProgressBarTimeProps({
    media,
    adBreak: adBreak !== undefined,
    contentType,
    currentTime: position,
    streamStartTime,
    streamEndTime,
  });
  const currentTime = Math.max(times.startTime, Math.min(times.endTime, isFollowing || isUnbought ? position : 0));
  const canSeek = isFollowing && rewindSpeed === 0 && !isUnbought && Boolean(allowPause || adBreak);
  const canGoBack = canSeek && allowSkipBackward === true && streamStartTime < state.currentTime;
  const canGoOn = canSeek && allowSkipForward === true && streamEndTime > state.currentTime;
  const breaks = adBreak
    ? [{ start: times.startTime, end: currentTime }]
    : // In a film they are points: the time that they take is no part of it.
      adBreaksRanges.map(([start, end]) => ({ start, end: isEvent(media) ? end : start }));

  return (
    <PlayerProgressBar
      {...times}
      currentTime={currentTime}
      seekableStartTime={canGoBack ? streamStartTime : currentTime}
      seekableEndTime={canGoOn && contentType !== ContentType.LIVE ? streamEndTime : currentTime}
      adBreaks={breaks}
      interactive={canGoBack || canGoOn}
      step={mw.configuration.playbackSkip}
      rewindSpeed={rewindSpeed}
      thumbnails={state.limitations.visualSeekSupported ? mw.players.main : undefined}
      onPress={onPress}
      isUnseen={!visible}
      onTimeChangedByUser={(seconds) => {
        userTime.current = seconds;
      }}
      onDragBegin={() => {
        steering.beginSeek();
        onDragChange?.(true);
      }}
      onDragEnd={() => {
        onDragChange?.(false, { canceled: false });
        void steering.endSeek(userTime.current);
      }}
      onDragCanceled={({ focused }) => {
        onDragChange?.(false, { canceled: true, focused });
        void steering.cancelSeek();
      }}
    />
  );
});
