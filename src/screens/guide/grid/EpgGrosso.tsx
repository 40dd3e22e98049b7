import type { CSSProperties } from 'react';
import { memo, useCallback, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { getTime } from '../../../i18n/wording/days';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { useTimeFormat } from '../../../ui/foundation/mwHooks/useDateFormat';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { useFocusLeaf } from '../../../ui/kit/focus/useFocusLeaf';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { GuideController } from './GuideController';
import { channelsContainerWidth, timeBarHeight } from './gridDimensions';
import type { GuideGridProps } from './guideGridProps';
import { guideTheme } from './guideTheme';
import { copyMarks, MarkSamples } from './MarkSamples';
import './guideGrid.css';

/** The guide of big screens: one focus leaf, whose body is drawn without React. */
export const EpgGrosso = memo(function EpgGrosso(props: GuideGridProps) {
  const { size, channels, currentChannel, navigationDisabled } = props;
  const { width, height } = size;
  const isRtl = useRtl();
  const timeFormat = useTimeFormat();
  const theme = useStyles(guideTheme) as CSSProperties;
  const body = useRef<HTMLDivElement>(null);
  const samples = useRef<HTMLElement>(null);
  const getProps = useFunction(() => props);
  const [controller] = useState(() => new GuideController(getProps));
  const currentChannelId = currentChannel?.id;

  const leaf = useFocusLeaf(body, {
    focusPriority: 1,
    onFocusChange: (hasFocus) => controller.setHasFocus(hasFocus),
    // Only a single press upwards leaves the guide: a held key stops at its first row.
    onArrow: (direction, isRepeat) =>
      navigationDisabled || controller.move(direction, isRepeat) || direction !== Direction.Up || isRepeat,
    onPress: () => navigationDisabled || controller.press(),
  });
  useImperativeHandle(props.ref, () => controller, [controller]);

  useLayoutEffect(() => controller.setChannels(channels), [controller, channels]);
  useLayoutEffect(
    () => controller.setSize({ width: width - channelsContainerWidth, height: height - timeBarHeight }),
    [controller, width, height],
  );
  useLayoutEffect(() => {
    if (!body.current) return;
    controller.draw(body.current, {
      isRtl,
      currentChannelId,
      getMarks: (event) => copyMarks(samples.current, event),
      formatTime: (date) => getTime(date, timeFormat),
    });
  }, [controller, isRtl, currentChannelId, timeFormat]);
  useLayoutEffect(() => {
    controller.start();
    leaf.forceFocus();
    return () => controller.stop();
  }, [controller, leaf]);
  const takeSamples = useCallback(
    (element: HTMLElement | null) => {
      samples.current = element;
      controller.drawAgain();
    },
    [controller],
  );

  return (
    <div className="guide-grid" style={{ ...theme, width, height }}>
      <div ref={body} className="guide-body" />
      <MarkSamples ref={takeSamples} />
    </div>
  );
});
