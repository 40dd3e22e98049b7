import type { CSSProperties, HTMLAttributes, RefObject } from 'react';
import { useCallback, useEffect, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { getTime } from '../../../i18n/wording/days';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { useTimeFormat } from '../../../ui/foundation/mwHooks/useDateFormat';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import type { GuideController } from './GuideController';
import type { GuideGridProps } from './guideGridProps';
import { guideTheme } from './guideTheme';
import { copyMark, describeMarks, MarkSamples } from './MarkSamples';
import './guideGrid.css';

interface GuideBodyProps
  extends Pick<HTMLAttributes<HTMLDivElement>, 'className' | 'tabIndex' | 'onScroll' | 'onClick'> {
  readonly controller: GuideController;
  readonly body: RefObject<HTMLDivElement | null>;
  readonly grid: GuideGridProps;
}

/** The element that a controller draws the guide into. React knows nothing of its content. */
export function GuideBody({ controller, body, grid, className = '', ...events }: GuideBodyProps) {
  const { size, channels, currentChannel, ref } = grid;
  const { t } = useTranslation();
  const isRtl = useRtl();
  const timeFormat = useTimeFormat();
  const theme = useStyles(guideTheme) as CSSProperties;
  const samples = useRef<HTMLElement>(null);
  const currentChannelId = currentChannel?.id;
  useImperativeHandle(ref, () => controller, [controller]);

  useLayoutEffect(() => {
    if (!body.current) return;
    controller.draw(body.current, {
      name: t('cms.epg'),
      isRtl,
      currentChannelId,
      getMark: (event) => copyMark(samples.current, event),
      describeMarks: (event) => describeMarks(event, t),
      formatTime: (date) => getTime(date, timeFormat),
    });
  }, [controller, body, isRtl, currentChannelId, timeFormat, t]);
  useLayoutEffect(() => controller.setChannels(channels), [controller, channels]);
  // After the first layout, which is then told without a delay.
  useEffect(() => {
    controller.start();
    return () => controller.stop();
  }, [controller]);
  const takeSamples = useCallback(
    (element: HTMLElement | null) => {
      samples.current = element;
      if (element) controller.drawAgain();
    },
    [controller],
  );

  return (
    <div className="guide-grid" style={{ ...theme, ...size }}>
      <div ref={body} className={`guide-body ${className}`} data-testid="epg_grid" {...events} />
      <MarkSamples ref={takeSamples} />
    </div>
  );
}
