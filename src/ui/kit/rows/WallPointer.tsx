import type { RefObject } from 'react';
import { useEffect, useSyncExternalStore } from 'react';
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
import { canTurnPage, pointAt, scrollRows, turnPage } from './pointing';
import type { RowsProps } from './Row';
import type { WallController } from './WallController';

export interface WallPointerProps extends Pick<RowsProps, 'onHover'> {
  readonly controller: WallController;
  readonly leaf: FocusLeafHandle;
  readonly view: RefObject<HTMLElement | null>;
}

/** The mouse on a whole wall, which moves the same focus as the arrows do, and what only the mouse can press. */
export function WallPointer({ controller, leaf, view, onHover }: WallPointerProps) {
  const rtlSign = useRtlSign();
  const getRtlSign = useFunction(() => rtlSign);
  const reportHover = useFunction((rowId?: string) => onHover?.(rowId));

  useEffect(() => {
    return view.current ? connectPointer(view.current, { controller, leaf, getRtlSign, reportHover }) : undefined;
  }, [view, controller, leaf, getRtlSign, reportHover]);

  return (
    <>
      <PagingArrow controller={controller} name="previous" step={-1} icon={IconType.NavArrowLeft} />
      <PagingArrow controller={controller} name="next" step={1} icon={IconType.NavArrowRight} />
    </>
  );
}

interface PagingArrowProps {
  readonly controller: WallController;
  readonly name: 'previous' | 'next';
  readonly step: 1 | -1;
  readonly icon: IconType;
}

/** Shown to the mouse, beside the row that it has focused. */
function PagingArrow({ controller, name, step, icon }: PagingArrowProps) {
  const { t } = useTranslation();
  const { wall } = controller;
  const isShown = () => controller.isPointing && controller.hasFocus && canTurnPage(wall, step);
  if (!useSyncExternalStore(controller.onChange, isShown)) return null;
  return (
    <button
      type="button"
      className={`wall-arrow wall-arrow-${name}`}
      tabIndex={-1}
      aria-label={t(`swimlane.${name}`)}
      onClick={() => controller.jump(() => turnPage(wall, step), true)}
    >
      <Icon type={icon} size={dimensions.icon.large} />
    </button>
  );
}

interface Connection extends Pick<WallPointerProps, 'controller' | 'leaf'> {
  getRtlSign(): number;
  reportHover(rowId?: string): void;
}

function connectPointer(view: HTMLElement, { controller, leaf, getRtlSign, reportHover }: Connection) {
  const { wall } = controller;
  const focusTarget = (target: EventTarget | null): boolean => {
    const item = findRowItem(target);
    const place = item ?? findRowItem(target, 'data-action');
    // An item that slides by may be on its way out of sight, and would take the focus along.
    if (!place || controller.painter.isSliding) return false;
    const wasPointing = controller.isPointing;
    controller.isPointing = true;
    if (!leaf.forceFocus()) {
      controller.isPointing = wasPointing;
      return false;
    }
    const row = wall.rows.find(({ id }) => id === place.rowId);
    const action = item ? undefined : row?.actions?.[place.index];
    const isThere =
      row === wall.row && action === controller.action && (!item || (row && wall.getPlace(row).index === item.index));
    if (wasPointing && isThere) return true;
    controller.jump(() => pointAt(wall, place.rowId, item?.index), false);
    if (action) controller.focusAction(action);
    return true;
  };

  /** Keys and the wheel may have brought another row under the pointer since it pointed. */
  const turnPageUnder = (target: EventTarget | null, step: 1 | -1) => {
    const rowId = target instanceof Element && target.closest('[data-row]')?.getAttribute('data-row');
    if (rowId) pointAt(wall, rowId);
    turnPage(wall, step);
  };

  const listeners = {
    mousemove(event: MouseEvent) {
      if (isHoverIntended(event) && focusTarget(event.target)) reportHover(findRowItem(event.target)?.rowId);
    },
    mouseleave: () => reportHover(),
    // The browser would give the item a focus of its own.
    mousedown: (event: MouseEvent) => event.preventDefault(),
    click: (event: MouseEvent) => focusTarget(event.target) && controller.press(),
    wheel: createWheelSteps({
      getRtlSign,
      onStep(step, isSideways, target) {
        // Up and down a single row is moved by the page around it.
        if ((!isSideways && wall.rows.length === 1) || !leaf.forceFocus()) return false;
        controller.jump(() => (isSideways ? turnPageUnder(target, step) : scrollRows(wall, step)), true);
        return true;
      },
    }),
  };
  const entries = Object.entries(listeners) as [keyof typeof listeners, EventListener][];
  for (const [name, listener] of entries) view.addEventListener(name, listener, { passive: name === 'wheel' });
  return () => {
    for (const [name, listener] of entries) view.removeEventListener(name, listener);
  };
}
