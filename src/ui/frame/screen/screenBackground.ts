import { useEffect, useSyncExternalStore } from 'react';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';

export interface BackgroundLook {
  /** The colour in the middle. */
  readonly start: string;
  readonly end: string;
  readonly pictureUrl?: string;
  readonly pictureOpacity?: number;
}

const changes = new EventEmitter<{ change: [] }>();
let current: Partial<BackgroundLook> | undefined;

const subscribe = (listener: () => void): Unsubscribe => changes.on('change', listener);
const getBackground = () => current;

function setBackground(background: typeof current): void {
  current = background;
  changes.notify('change');
}

/** Lies behind the screen for as long as that is in front, over what the operator's styling says. Must be stable. */
export function useScreenBackground(background: Partial<BackgroundLook> | undefined): void {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (!background || !isScreenFocused) return;
    setBackground(background);
    // The next screen may have brought its own by then.
    return () => void (current === background && setBackground(undefined));
  }, [background, isScreenFocused]);
}

/** What the screen in front wants behind it, if that is anything of its own. */
export function useFrontBackground(): Partial<BackgroundLook> | undefined {
  return useSyncExternalStore(subscribe, getBackground);
}
