import type { ComponentType } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import type { LazyComponent } from '../kit/zorvanLazy';

export type ScreenTable = { readonly [Route in AppRoutes]?: LazyComponent };

/** The screens of one family, each in a chunk of its own. */
export type ScreenLoaders = { readonly [Route in AppRoutes]?: () => Promise<ComponentType> };

let screens: ReadonlyMap<string, LazyComponent> = new Map();

/** Called by the shell, which alone knows all families, before anything is drawn. */
export function registerScreens(...families: readonly ScreenTable[]): void {
  screens = new Map(families.flatMap((family) => Object.entries(family)));
}

/** Nothing for a route whose screen this build doesn't have. */
export function findScreen(route: string): LazyComponent | undefined {
  return screens.get(route);
}

export function listScreens(): readonly string[] {
  return [...screens.keys()];
}
