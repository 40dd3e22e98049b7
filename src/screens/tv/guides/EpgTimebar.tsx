import type { Ref } from 'react';
import { memo, useImperativeHandle, useLayoutEffect, useMemo, useRef } from 'react';
import { broadcastNowMs } from '../../../core/serverClock';
import { formatTime } from '../../../i18n/formatTime';
import { useTranslation } from '../../../i18n/useTranslation';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useViewSize } from '../../../ui/foundation/hooks/useViewSize';
import type { Row } from '../../../ui/kit/rows/Row';
import type { SwimlaneHandle } from '../../../ui/kit/rows/SwimlanePiccolo';
import { SwimlanePiccolo } from '../../../ui/kit/rows/SwimlanePiccolo';
import { getSwimlaneVariables } from '../../../ui/kit/rows/SwimlaneStack';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';
import { TimebarScale, tileWidth } from './TimebarScale';

const tileSize = { width: tileWidth, height: 40 };

export interface EpgTimebarHandle {
  /** Brings it under the middle. */
  scrollToTime(timeMs: number): void;
}

interface EpgTimebarProps {
  readonly dates: readonly Date[];
  readonly ref?: Ref<EpgTimebarHandle>;
  /** The time under the middle, at each step. Must not render. */
  readonly onScroll: (timeMs: number) => void;
  readonly onTouchStart: () => void;
}

/** The hours of all days in a strip. What stands under its middle is the chosen time. */
export const EpgTimebar = memo(function EpgTimebar({ dates, ref, onScroll, onTouchStart }: EpgTimebarProps) {
  const { t } = useTranslation();
  const [{ width }, measure] = useViewSize();
  const scale = useMemo(() => new TimebarScale(dates), [dates]);
  const strip = useRef<SwimlaneHandle>(null);
  const bubble = useRef<HTMLDivElement>(null);
  const aim = useRef({ timeMs: broadcastNowMs(), offset: 0 });

  const show = (timeMs: number) => {
    if (bubble.current) bubble.current.textContent = formatTime(timeMs);
  };
  const scrollToTime = useFunction((timeMs: number) => {
    aim.current = { timeMs, offset: scale.toOffset(timeMs) };
    strip.current?.scrollTo(aim.current.offset / tileWidth, false);
    show(timeMs);
  });
  useImperativeHandle(ref, () => ({ scrollToTime }), [scrollToTime]);
  // Also when the days move on, or the device is turned.
  // biome-ignore lint/correctness/useExhaustiveDependencies: they are what moves the strip
  useLayoutEffect(() => scrollToTime(aim.current.timeMs), [scrollToTime, scale, width]);

  const row = useMemo(
    (): Row<number> => ({
      id: 'hours',
      label: t('settings.timeFormat'),
      items: scale.getHourMarks(),
      height: tileSize.height,
      headerHeight: 0,
      itemWidth: tileWidth,
      frameSize: tileSize,
      renderItem: (mark, index) => <TimebarTile key={mark} time={mark} index={index} />,
      isSameItem: Object.is,
      onPress: () => {},
    }),
    [scale, t],
  );
  const follow = useFunction((itemCount: number) => {
    const offset = itemCount * tileWidth;
    // A screen has no place for some minutes, and would tell the one beside what was asked for.
    const isAtAim = Math.abs(offset - aim.current.offset) < 1;
    const timeMs = isAtAim ? aim.current.timeMs : Math.min(scale.toTime(offset), scale.endMs - 1);
    aim.current = { timeMs, offset };
    show(timeMs);
    onScroll(timeMs);
  });

  return (
    <View testID="time_bar" onLayout={measure}>
      <div
        className="time-bar"
        onTouchStart={onTouchStart}
        onWheel={onTouchStart}
        style={getSwimlaneVariables(width / 2)}
      >
        <div ref={bubble} className="time-bar-bubble" />
        {width > 0 && <SwimlanePiccolo ref={strip} row={row as Row} isReleased takesFocus onScroll={follow} />}
      </div>
    </View>
  );
});

function TimebarTile({ time, index }: { readonly time: number; readonly index: number }) {
  return (
    <div className="time-bar-tile" style={{ ...tileSize, ...useItemPlace(index, tileWidth) }}>
      {formatTime(time)}
    </div>
  );
}
