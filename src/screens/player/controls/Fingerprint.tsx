import { useEffect, useMemo, useRef, useState } from 'react';
import { boProxy } from '../../../backoffice/core/boProxy';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import type { Size } from '../../../model/pictures/Picture';
import { PlayerEvent } from '../../../playback/playerEvents';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { useViewSize } from '../../../ui/foundation/hooks/useViewSize';
import { useConfiguration } from '../../../ui/foundation/mwHooks/useConfiguration';
import { usePlayerEventListener } from '../../../ui/foundation/mwHooks/usePlayerEventListener';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const stylesUpdater = new LaterStylesUpdater(({ fingerprint }) =>
  createStyles({
    video: { ...defaultStyles.fill, pointerEvents: 'none' },
    label: { position: 'absolute', alignItems: 'flex-start', backgroundColor: fingerprint.background },
    text: { color: fingerprint.text, textShadow: '2px 2px 4px black' },
  }),
);

/** Names the account over the picture for some moments, so that a copy tells where it was made. */
export function Fingerprint() {
  const isEnabled = useConfiguration(({ fingerprintEnabled }) => fingerprintEnabled);
  return isEnabled ? <TimedLabel /> : null;
}

function TimedLabel() {
  // Each showing has a place of its own.
  return useFingerprintVisibility() && <Label />;
}

function Label() {
  const styles = useStyles(stylesUpdater);
  const [videoSize, measureVideo] = useViewSize();
  const [labelSize, measureLabel] = useViewSize();
  const { fingerprintLabel, fingerprintLabelFontSize: fontSize } = mw.configuration;
  const place = useMemo(() => getFingerprintPlace(labelSize, videoSize), [labelSize, videoSize]);
  return (
    <View style={styles.video} onLayout={measureVideo}>
      <View testID="fingerprint" style={[styles.label, place]} onLayout={measureLabel}>
        <ZorvanText style={[styles.text, { fontSize, lineHeight: fontSize }]}>
          {fingerprintLabel.map(readField).join('\n')}
        </ZorvanText>
      </View>
    </View>
  );
}

/** Unseen until both are measured. By default anywhere within margins, or else at the operator's place. */
export function getFingerprintPlace(label: Size, video: Size, random = Math.random) {
  if (!(label.width && label.height && video.width && video.height)) return { top: 0, left: 0, opacity: 0 };
  const { fingerprintLayout, fingerprintOffsetX, fingerprintOffsetY } = mw.configuration;
  const placeOf = (offset: number, length: number, room: number) => {
    const margin = (offset * length) / 100;
    const place = fingerprintLayout === 'Randomized' ? margin + (room - 2 * margin) * random() : margin;
    return Math.round(Math.max(0, Math.min(room, place)));
  };
  return {
    top: placeOf(fingerprintOffsetY, video.height, video.height - label.height),
    left: placeOf(fingerprintOffsetX, video.width, video.width - label.width),
    opacity: 1,
  };
}

function useFingerprintVisibility(): boolean {
  const player = mw.players.main;
  const isMarked = () => mw.configuration.fingerprintContentTypes.includes(player.contentType);
  const [isAllowed, setIsAllowed] = useState(isMarked);
  const [isVisible, setIsVisible] = useState(false);
  const isFirst = useRef(true);
  const { setTimer, clearTimer } = useTimer();

  /** Without a delay it stays as it is. */
  const schedule = useFunction(() => {
    const { fingerprintFirstPosition, fingerprintDisplayTimeMs, fingerprintRepeatTime } = mw.configuration;
    const pauseMs = isVisible ? fingerprintDisplayTimeMs : fingerprintRepeatTime * SECOND_MS;
    const delayMs = isFirst.current ? fingerprintFirstPosition * SECOND_MS : pauseMs;
    const turn = () => {
      isFirst.current = false;
      setIsVisible(!isVisible);
    };
    if (delayMs > 0) setTimer(turn, delayMs);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each turn schedules the next
  useEffect(() => {
    if (isAllowed) schedule();
    else {
      clearTimer();
      setIsVisible(false);
    }
  }, [isAllowed, isVisible, schedule, clearTimer]);

  const forbid = () => setIsAllowed(false);
  usePlayerEventListener(
    PlayerEvent.Initialize,
    () => {
      isFirst.current = true;
      if (isAllowed) schedule();
    },
    player,
  );
  usePlayerEventListener(PlayerEvent.Ready, () => setIsAllowed(isMarked()), player);
  usePlayerEventListener(PlayerEvent.StopRequested, forbid, player);
  usePlayerEventListener(PlayerEvent.Stopped, forbid, player);
  return isAllowed && isVisible;
}

function readField(name: string): string {
  switch (name) {
    case 'CustomerId':
      return readCustomerId();
    case 'PlaybackSession':
      return mw.players.main.getPlaybackSessionId() ?? '';
    case 'Timestamp':
      return String(Date.now());
    case 'DeviceId':
      return mw.customer.currentDevice?.id ?? '';
    default:
      return '';
  }
}

function readCustomerId(): string {
  try {
    return boProxy.sso.getIdentity().id;
  } catch (error) {
    Log.warn('Fingerprint', 'Nobody is signed in', error);
    return '';
  }
}
