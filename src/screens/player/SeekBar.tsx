import type { PointerEvent } from 'react';
import { useEffect, useRef, useState } from 'react';
import { mw } from '../../core/mw';
import { formatContinueWatching as formatPosition } from '../../i18n/wording/durations';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { getValue } from '../../ui/foundation/getValue';
import { useRtl } from '../../ui/foundation/hooks/useRtl';
import { TextType } from '../../ui/foundation/text/TextType';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useFocusLeaf } from '../../ui/kit/focus/useFocusLeaf';
import { Direction } from '../../ui/kit/input/nativeActions';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { SeekThumbnail } from './SeekThumbnail';
import type { Viewing, ViewingState } from './Viewing';

const { margins, opacity, radius } = dimensions;

const BAR_HEIGHT = getValue({ defaultValue: 8, mobile: 4 });
const KNOB_SIZE = 4 * BAR_HEIGHT;
const REACH_HEIGHT = 44;
const THUMBNAIL_WIDTH = getValue({ defaultValue: 320, mobile: 128, tablet: 192 });
/** A held key crosses the longest film in as many steps. */
const HELD_STEPS = 100;

const stylesUpdater = new LaterStylesUpdater(({ defaultColors, progressBar, playerScreen }) =>
  createStyles({
    track: {
      height: BAR_HEIGHT,
      marginVertical: (REACH_HEIGHT - BAR_HEIGHT) / 2,
      borderRadius: BAR_HEIGHT,
      backgroundColor: transparent(progressBar.segment.seekableFuture, opacity.xlow),
      pointerEvents: 'none',
    },
    part: { position: 'absolute', height: BAR_HEIGHT, borderRadius: BAR_HEIGHT },
    played: { left: 0, backgroundColor: progressBar.segment.seekablePast },
    adMark: { width: BAR_HEIGHT, backgroundColor: defaultColors.text },
    knob: {
      position: 'absolute',
      top: (BAR_HEIGHT - KNOB_SIZE) / 2,
      width: KNOB_SIZE,
      height: KNOB_SIZE,
      marginLeft: -KNOB_SIZE / 2,
      borderRadius: KNOB_SIZE,
      backgroundColor: defaultColors.text,
      transform: 'scale(0.6)',
    },
    knobFocused: { backgroundColor: defaultColors.accent, transform: 'scale(1)' },
    preview: {
      position: 'absolute',
      bottom: KNOB_SIZE,
      overflow: 'hidden',
      borderRadius: radius.large,
      backgroundColor: playerScreen.background,
    },
    previewTime: { width: THUMBNAIL_WIDTH, textAlign: 'center', paddingVertical: margins.small },
    duration: { color: defaultColors.secondaryText },
  }),
);

interface Props {
  readonly viewing: Viewing;
  readonly state: ViewingState;
  readonly isVisible: boolean;
}

/** Time runs from left to right in every language. Left and Right seek, OK pauses, and a finger drags. */
export function SeekBar({ viewing, state: { position, duration, target, isPaused, limitations }, isVisible }: Props) {
  const styles = useStyles(stylesUpdater);
  const forward = useRtl() ? Direction.Left : Direction.Right;
  const bar = useRef<HTMLDivElement>(null);
  const [isFocused, setIsFocused] = useState(false);
  const leaf = useFocusLeaf(bar, {
    focusPriority: 1,
    onFocusChange: setIsFocused,
    onPress: () => (target === undefined ? viewing.setPaused(!isPaused) : viewing.seek()),
    onArrow(direction, isRepeat) {
      if (direction !== Direction.Left && direction !== Direction.Right) return false;
      const seconds = Math.max(mw.configuration.playbackSkip, isRepeat ? duration / HELD_STEPS : 0);
      viewing.step(direction === forward ? seconds : -seconds);
      return true;
    },
  });
  // Unseen, the keys must do what the viewer expects of them: seek and pause.
  useEffect(() => {
    if (!isVisible) leaf.forceFocus();
  }, [isVisible, leaf]);

  const aimAt = ({ currentTarget, clientX }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    viewing.aim(((clientX - left) / width) * duration);
  };
  const placeOf = (seconds: number) => `${duration > 0 ? Math.min(100, (100 * seconds) / duration) : 0}%` as const;
  const place = placeOf(target ?? position);
  const adPositions = limitations.adBreak ? [] : (limitations.adBreaksRanges ?? []).map(([start]) => start);

  return (
    <div dir="ltr">
      <div
        ref={bar}
        role="slider"
        tabIndex={-1}
        aria-valuemax={Math.round(duration)}
        aria-valuenow={Math.floor(position)}
        data-testid="player_progress_bar"
        data-focused={(isFocused && isVisible) || undefined}
        style={{ display: 'flex', flexDirection: 'column', cursor: 'pointer', touchAction: 'none', outline: 'none' }}
        onPointerDown={(event) => {
          event.currentTarget.setPointerCapture(event.pointerId);
          aimAt(event);
        }}
        onPointerMove={(event) => event.currentTarget.hasPointerCapture(event.pointerId) && aimAt(event)}
        onLostPointerCapture={() => viewing.seek()}
      >
        <View style={styles.track}>
          <View style={[styles.part, styles.played, { width: placeOf(position) }]} />
          {adPositions.map((start) => (
            <View key={start} testID="ad_mark" style={[styles.part, styles.adMark, { left: placeOf(start) }]} />
          ))}
          <View style={[styles.knob, isFocused && styles.knobFocused, { left: place }]} />
          {target !== undefined && (
            // Shifted by its own share of the way, so that it never leaves the bar.
            <View style={[styles.preview, { left: place, transform: `translateX(-${place})` }]}>
              {limitations.visualSeekSupported && <SeekThumbnail position={target} width={THUMBNAIL_WIDTH} />}
              <ZorvanText testID="seek_time" textType={TextType.BodyBold} style={styles.previewTime}>
                {formatPosition(target)}
              </ZorvanText>
            </View>
          )}
        </View>
      </div>
      <div style={{ display: 'flex', justifyContent: 'space-between' }}>
        <ZorvanText testID="player_position" textType={TextType.Callout}>
          {formatPosition(position)}
        </ZorvanText>
        <ZorvanText testID="player_duration" textType={TextType.Callout} style={styles.duration}>
          {formatPosition(Math.round(duration))}
        </ZorvanText>
      </div>
    </div>
  );
}
