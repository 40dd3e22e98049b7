import type { NavigationAction, NavigationState, PartialState } from '@react-navigation/core';
import { doNothing } from '../../../core/stableDefaults';
import type { Dispatcher } from './navigators';
import { navigateDynamic } from './navigators';

type Listener = (event: unknown) => void;

/** A navigation object, or the container of all navigators, which lacks some of these operations. */
interface BoundNavigation extends Dispatcher {
  getId?(): string | undefined;
  addListener?(event: string, listener: Listener): () => void;
  removeListener?(event: string, listener: Listener): void;
  canGoBack?(): boolean;
  getParent?(): unknown;
  getState?(): NavigationState | undefined;
  goBack?(): void;
  isFocused?(): boolean;
  reset?(state: PartialState<NavigationState> | NavigationState): void;
  setParams?(params: unknown): void;
}

const NO_STATE: NavigationState = { index: 0, key: '', routes: [], stale: false, type: '', routeNames: [] };

/**
 * The navigation object of a screen that is shown outside every navigator. It acts on what the reference is bound to at
 * the time, and answers neutrally while that is nothing.
 */
export class NavigationDelegate {
  constructor(private readonly navigationRef: { readonly current: BoundNavigation | null } = { current: null }) {}

  private get bound(): BoundNavigation | null {
    return this.navigationRef.current;
  }

  // Screens take these out of the object, so each must do without `this`.
  readonly getId = () => this.bound?.getId?.();
  readonly addListener = (event: string, listener: Listener) => this.bound?.addListener?.(event, listener) ?? doNothing;
  readonly removeListener = (event: string, listener: Listener) => this.bound?.removeListener?.(event, listener);
  readonly canGoBack = () => this.bound?.canGoBack?.() ?? false;
  readonly navigate = (route: string, params?: object) => this.bound && navigateDynamic(this.bound, route, params);
  readonly getParent = () => this.bound?.getParent?.();
  readonly getState = () => this.bound?.getState?.() ?? NO_STATE;
  readonly dispatch = (action: NavigationAction) => this.bound?.dispatch(action);
  readonly goBack = () => this.bound?.goBack?.();
  readonly isFocused = () => this.bound?.isFocused?.() ?? true;
  readonly reset = (state: PartialState<NavigationState> | NavigationState) => this.bound?.reset?.(state);
  readonly setOptions = doNothing;
  readonly setParams = (params: object) => this.bound?.setParams?.(params);
}
