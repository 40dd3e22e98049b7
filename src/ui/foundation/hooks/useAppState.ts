/*
 * Gives a component the current application state and renders it again when a change event brings
 * a different one.
 */
import { useSyncExternalStore } from 'react';
import type { ApplicationState } from '../../../platform/lifecycle';
import { ZorvanAppStateEventType } from '../../../platform/platformEvents';
import { zorvanAppState } from '../../../platform/zorvanAppState';

/**
 * Defined outside the hook because React subscribes anew whenever this function's identity
 * changes.
 */
const subscribe = (onChange: () => void) =>
  zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, onChange).remove;

export function useAppState(): ApplicationState {
  return useSyncExternalStore(subscribe, () => zorvanAppState.currentState);
}
