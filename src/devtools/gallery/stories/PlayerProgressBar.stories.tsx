/*
 * Shows the player's progress bar with different seekable ranges and ad breaks. ProgressBarStory
 * owns the current time, which changes in two ways: a timer moves it once a second when
 * autoRefreshing is on, and the end of a drag sets it to the last position the user reached. All
 * times are in seconds.
 */
import { useEffect, useRef } from 'react';
import { SECOND_MS } from '../../../core/time';
import { formatContinueWatching } from '../../../i18n/wording/clocks';
import type { PlayerProgressBarProps } from '../../../screens/player/controls/PlayerProgressBar';
import { PlayerProgressBar } from '../../../screens/player/controls/PlayerProgressBar';
import { sliderKnobDiameter } from '../../../screens/player/controls/Slider';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { usePropsDependentState } from '../../../ui/foundation/hooks/usePropsDependentState';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { defineStories } from '../defineStories';

interface Props
  extends Pick<PlayerProgressBarProps, 'interactive' | 'startTime' | 'currentTime' | 'endTime' | 'step' | 'adBreaks'> {
  /** Only pretends to play: the bar moves on every second. */
  readonly autoRefreshing: boolean;
  /**
   * When left out, the range starts at startTime.
   */
  readonly seekableStartTime?: number;
  /**
   * When left out, the range ends at endTime.
   */
  readonly seekableEndTime?: number;
}

/**
 * The bottom padding is half of what the knob's diameter exceeds the slider's height by, which
 * leaves room for the part of the knob that hangs below the bar.
 */
const styles = createStyles({
  stage: {
    height: 200,
    justifyContent: 'flex-end',
    paddingBottom: Math.round((sliderKnobDiameter - dimensions.slider.height) / 2),
    marginHorizontal: dimensions.margins.xxLarge,
  },
});

function ProgressBarStory({ autoRefreshing, ...props }: Props) {
  // The defaults read startTime and endTime from the same destructuring, so those two must come
  // first.
  const { startTime, endTime, seekableStartTime = startTime, seekableEndTime = endTime } = props;
  const [currentTime, setCurrentTime] = usePropsDependentState(props.currentTime);
  // A ref, because the position changes throughout a drag and needs no render until the drag ends;
  // onDragEnd then reads the latest value.
  const userTime = useRef(currentTime);

  useEffect(() => {
    const length = seekableEndTime - seekableStartTime;
    // An empty range has no position to move to, and a remainder by zero would turn the time into
    // NaN.
    if (!autoRefreshing || length <= 0) return;
    // Wraps within the seekable range. From 15 to 60 the length is 45: a time of 58 becomes 59,
    // and 59 becomes 15 + 45 % 45 = 15, so the end itself isn't shown. The updater form gets the
    // latest time, so currentTime isn't a dependency and the interval isn't restarted on each
    // tick.
    const tick = () => setCurrentTime((time) => seekableStartTime + ((time + 1 - seekableStartTime) % length));
    const ticker = setInterval(tick, SECOND_MS);
    // Stops the old timer before a changed range starts another, and on unmount.
    return () => clearInterval(ticker);
  }, [autoRefreshing, seekableStartTime, seekableEndTime, setCurrentTime]);

  return (
    <View style={styles.stage}>
      <PlayerProgressBar
        {...props}
        currentTime={currentTime}
        seekableStartTime={seekableStartTime}
        seekableEndTime={seekableEndTime}
        leftLabel={formatContinueWatching(currentTime)}
        rightLabel={formatContinueWatching(endTime)}
        formatUserTime={formatContinueWatching}
        onTimeChangedByUser={(seconds) => {
          userTime.current = seconds;
        }}
        onDragEnd={() => setCurrentTime(userTime.current)}
      />
    </View>
  );
}

/**
 * Against the default bar of 0 to 120 with the time at 30, this cuts off the first 15 seconds.
 */
const threeSegments = { seekableStartTime: 15 };
/**
 * Also cuts off everything after 60.
 */
const fourSegments = { ...threeSegments, seekableEndTime: 60 };
/**
 * Turns pairs into objects: [5, 10] becomes start 5 and end 10. A pair of equal numbers gives a
 * break without length, which the story with points relies on.
 */
const adBreaksAt = (...times: [number, number][]) => times.map(([start, end]) => ({ start, end }));

export default defineStories<Props>({
  component: ProgressBarStory,
  args: { autoRefreshing: false, interactive: true, startTime: 0, currentTime: 30, endTime: 120, step: 30 },
  stories: {
    'Two segments': {},
    'Three segments': threeSegments,
    'Four segments': fourSegments,
    'Four segments with ads': { ...fourSegments, adBreaks: adBreaksAt([5, 10], [30, 35], [90, 100]) },
    'Four segments with ads displayed as points': {
      ...fourSegments,
      adBreaks: adBreaksAt([10, 10], [45, 45], [90, 90]),
    },
    'All input values zeroed': { startTime: 0, currentTime: 0, endTime: 0 },
  },
});
