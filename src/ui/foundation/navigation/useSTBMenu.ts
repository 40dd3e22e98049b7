import { createContext, useContext, useEffect, useSyncExternalStore } from 'react';
import type { EventEmitter, Unsubscribe } from '../../../core/EventEmitter';
import { doNothing, returnFalse } from '../../../core/stableDefaults';
import { useFunction } from '../hooks/useFunction';
import type { STBMenuEvent, STBMenuState } from './STBMenuState';
import { useIsScreenFocused } from './useIsScreenFocused';

/** What the navigator with the top menu offers its screens. */
export interface STBMenuHandle {
  readonly menuEventEmitter: EventEmitter<Record<STBMenuEvent, []>>;
  isMenuFocused(): boolean;
  /** Answers whether the focus moves there. A hidden menu refuses, unless it is the only way on. */
  focusMenu(isOnlyWay?: boolean): boolean;
  getMenuState(): STBMenuState | undefined;
  /** A key or the pointer has brought it over a screen that hides it. */
  isMenuCalled(): boolean;
  onStateChange(listener: () => void): Unsubscribe;
  /** Resolves once the state is in effect. */
  setMenuState(state: STBMenuState): Promise<void>;
  /** The handler places the focus when it leaves the menu downwards. */
  onFocusEscape(handler: () => void): Unsubscribe;
  onFocusChange(listener: () => void): Unsubscribe;
}

export const STBMenuContext = createContext<STBMenuHandle | undefined>(undefined);

/** Nothing where there is no top menu. `onFocusEscape` holds while the caller's screen is the one in view. */
export function useSTBMenu({ onFocusEscape }: { readonly onFocusEscape?: () => void } = {}): STBMenuHandle | undefined {
  const menu = useContext(STBMenuContext);
  const isListening = useIsScreenFocused().isScreenFocused && onFocusEscape !== undefined;
  const onEscape = useFunction(() => onFocusEscape?.());
  useEffect(() => (isListening ? menu?.onFocusEscape(onEscape) : undefined), [menu, isListening, onEscape]);
  return menu;
}

export const listenToNothing = () => doNothing;

/** Renders anew when the menu gets the focus or loses it. Nothing where there is no top menu. */
export function useSTBMenuState(): { readonly hasFocus: boolean } | undefined {
  const menu = useContext(STBMenuContext);
  const hasFocus = useSyncExternalStore(menu?.onFocusChange ?? listenToNothing, menu?.isMenuFocused ?? returnFalse);
  return menu && { hasFocus };
}
