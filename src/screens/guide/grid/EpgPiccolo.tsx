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

  const onClick = ({ currentTarget, clientX, clientY }: MouseEvent) => {
    const { left, right, top } = currentTarget.getBoundingClientRect();
    controller.tap(isRtl ? right - clientX : clientX - left, clientY - top);
  };
  return (
    <GuideBody
      controller={controller}
      body={body}
      grid={props}
      className="guide-scroller"
      onScroll={controller.onScroll}
      onClick={onClick}
    />
  );
});
