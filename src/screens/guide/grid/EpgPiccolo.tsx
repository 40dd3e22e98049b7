import type { MouseEvent } from 'react';
import { memo, useLayoutEffect, useRef, useState } from 'react';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { useExtraBottomHeight } from '../../../ui/foundation/navigation/bottomSpace';
import { GuideBody } from './GuideBody';
import { GuidePiccolo } from './GuidePiccolo';
import type { GuideGridProps } from './guideGridProps';

/** The guide that is scrolled by touch. */
export const EpgPiccolo = memo(function EpgPiccolo(props: GuideGridProps) {
  const { width, height } = props.size;
  const isRtl = useRtl();
  const bottomSpace = useExtraBottomHeight();
  const body = useRef<HTMLDivElement>(null);
  const getProps = useFunction(() => props);
  const [controller] = useState(() => new GuidePiccolo(getProps));
  useLayoutEffect(() => controller.setSize({ width, height }, bottomSpace), [controller, width, height, bottomSpace]);

  const onClick = ({ target, currentTarget, detail, ...pointer }: MouseEvent) => {
    const { left, right, top } = currentTarget.getBoundingClientRect();
    // A key and a screen reader press a cell without a place. Its start may lie under the channels.
    const cell = detail === 0 && target instanceof Element ? target.getBoundingClientRect() : undefined;
    const x = cell ? (isRtl ? cell.left + 1 : cell.right - 1) : pointer.clientX;
    const y = cell ? (cell.top + cell.bottom) / 2 : pointer.clientY;
    controller.tap(isRtl ? right - x : x - left, y - top);
  };
  return (
    <GuideBody
      controller={controller}
      body={body}
      grid={props}
      className="guide-scroller"
      tabIndex={0}
      onScroll={controller.onScroll}
      onClick={onClick}
    />
  );
});
