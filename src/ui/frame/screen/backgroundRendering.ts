import { useSyncExternalStore } from 'react';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';

/** A small picture of what lies behind the screens, stretched over the whole of them. */
export interface BackgroundRendering {
  readonly canvas: HTMLCanvasElement;
}

const changes = new EventEmitter<{ change: [] }>();
let current: BackgroundRendering | undefined;

const subscribe = (listener: () => void): Unsubscribe => changes.on('change', listener);
const getRendering = () => current;

export function setBackgroundRendering(rendering: BackgroundRendering | undefined): void {
  current = rendering;
  changes.notify('change');
}

/** For whatever melts into the background. Nothing while that is one flat colour. */
export function useBackgroundRendering(): BackgroundRendering | undefined {
  return useSyncExternalStore(subscribe, getRendering);
}
