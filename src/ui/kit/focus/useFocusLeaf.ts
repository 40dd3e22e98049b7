import type { RefObject } from 'react';
import { useContext, useLayoutEffect, useMemo, useRef } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { reverseHorizontalDirection } from '../input/nativeActions';
import { focusManager } from './FocusManager';
import { FocusParentContext } from './FocusParent';
import { useFocusSwitchInterface, ZorvanInteractiveControllerContext } from './focusContexts';
import type { FocusLeafProps, FocusParentNode } from './focusNodes';
import { ScrollAreaContext } from './scrollAreas';

export interface FocusLeafHandle {
  /** Answers whether the leaf has the focus now: under a popup or in a covered screen it can't get it. */
  forceFocus(): boolean;
}

/** The view of a leaf that no arrow finds. */
export const NOWHERE = { current: null };

/**
 * Makes a component a leaf of the focus engine, at no render for any key. The leaf draws its own focus in
 * `onFocusChange`, and marks the one element that shows it with `data-focused="true"`.
 *
 * A whole list can be one leaf that moves by indexes in `onArrow`. It gets the arrows as read: `Direction.Right`
 * leads towards the end of a row, also in a right-to-left layout.
 */
export function useFocusLeaf(
  view: RefObject<Element | null>,
  props: Omit<FocusLeafProps, 'measure' | 'getView'>,
): FocusLeafHandle {
  const parent = useContext(FocusParentContext);
  const isRtl = useRtl();
  const focusSwitch = useFocusSwitchInterface();
  const hasFocus = useRef(false);
  const switchTo = useFunction((isFocused: boolean) => {
    if (hasFocus.current === isFocused) return;
    hasFocus.current = isFocused;
    focusSwitch[isFocused ? 'on' : 'off']();
  });
  const current: FocusLeafProps = {
    ...useContext(ZorvanInteractiveControllerContext),
    scrollArea: useContext(ScrollAreaContext),
    ...props,
    onFocusChange(isFocused) {
      switchTo(isFocused);
      props.onFocusChange?.(isFocused);
    },
    measure: () => view.current?.getBoundingClientRect(),
    getView: () => view.current,
    onArrow: (direction, isRepeat) =>
      props.onArrow?.(isRtl ? reverseHorizontalDirection(direction) : direction, isRepeat) ?? false,
  };
  const getProps = useFunction(() => current);
  // One node for life: a new one under a new parent would leave the former showing a focus that it has lost.
  const own = useRef<{ parent: FocusParentNode; getProps: typeof getProps }>(undefined);
  if (isBigScreen && parent) own.current ??= { parent, getProps };
  const leaf = own.current;

  useLayoutEffect(() => {
    if (!leaf || !parent) return;
    leaf.parent = parent;
    return focusManager.registerNode(leaf);
  }, [leaf, parent]);
  useLayoutEffect(() => () => switchTo(false), [switchTo]);
  useLayoutEffect(() => {
    if (!props.disabled) focusManager.treeChanged();
  }, [props.disabled]);

  return useMemo(() => ({ forceFocus: () => leaf !== undefined && focusManager.focus(leaf) }), [leaf]);
}
