import type { RefObject } from 'react';
import { useEffect } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { isHoverIntended } from '../focus/pointer';
import type { FocusLeafHandle } from '../focus/useFocusLeaf';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { createWheelSteps } from '../input/wheelSteps';
import { findRowItem } from './findRowItem';
import type { RowsProps } from './Row';
import type { WallController } from './WallController';

export interface WallPointerProps extends Pick<RowsProps, 'onHover'> {
  readonly controller: WallController;
  readonly leaf: FocusLeafHandle;
  readonly view: RefObject<HTMLElement | null>;
}

/** The mouse on a whole wall, which moves the same focus as the arrows do, and what only the mouse can press. */
export function WallPointer({ controller, leaf, view, onHover }: WallPointerProps) {
  const { t } = useTranslation();
  const rtlSign = useRtlSign();
  const getRtlSign = useFunction(() => rtlSign);
  const reportHover = useFunction((rowId?: string) => onHover?.(rowId));

  useEffect(() => {
    const wall = view.current;
    return wall ? connectPointer(wall, { controller, leaf, getRtlSign, reportHover }) : undefined;
  }, [view, controller, leaf, getRtlSign, reportHover]);

  const renderArrow = (name: 'previous' | 'next', step: 1 | -1, icon: IconType) => (
    <button
      ref={controller.painter.refs[name]}
      type="button"
      className={`wall-arrow wall-arrow-${name}`}
      tabIndex={-1}
      aria-label={t(`swimlane.${name}`)}
      onClick={() => controller.page(step)}
      hidden
    >
      <Icon type={icon} size={dimensions.icon.large} />
    </button>
  );
  return (
    <>
      {renderArrow('previous', -1, IconType.NavArrowLeft)}
      {renderArrow('next', 1, IconType.NavArrowRight)}
    </>
  );
}

interface Connection extends Pick<WallPointerProps, 'controller' | 'leaf'> {
  getRtlSign(): number;
  reportHover(rowId?: string): void;
}

function connectPointer(wall: HTMLElement, { controller, leaf, getRtlSign, reportHover }: Connection) {
  const pointAt = (target: EventTarget | null): boolean => {
    const item = findRowItem(target);
    const action = findRowItem(target, 'data-action');
    // An item that slides by may be on its way out of sight, and would take the focus along.
    if ((!item && !action) || controller.painter.isSliding || !leaf.forceFocus()) return false;
    if (item) controller.point(item.rowId, item.index);
    if (action) controller.pointAtAction(action.rowId, action.index);
    return true;
  };

  const listeners = {
    mousemove(event: MouseEvent) {
      if (isHoverIntended(event) && pointAt(event.target)) reportHover(findRowItem(event.target)?.rowId);
    },
    mouseleave: () => reportHover(),
    // The browser would give the item a focus of its own.
    mousedown: (event: MouseEvent) => event.preventDefault(),
    click: (event: MouseEvent) => pointAt(event.target) && controller.press(),
    wheel: createWheelSteps({
      getRtlSign,
      onStep(step, isSideways) {
        if (!leaf.forceFocus()) return false;
        if (isSideways) controller.page(step);
        else controller.scroll(step);
        return true;
      },
    }),
  };
  const entries = Object.entries(listeners) as [keyof typeof listeners, EventListener][];
  for (const [name, listener] of entries) wall.addEventListener(name, listener, { passive: name === 'wheel' });
  return () => {
    for (const [name, listener] of entries) wall.removeEventListener(name, listener);
  };
}
