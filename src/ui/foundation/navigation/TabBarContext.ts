import { createContext } from 'react';
import type { LayoutRectangle } from '../elements/layout';

export interface TabBarContextValue {
  readonly layout: LayoutRectangle;
  readonly onChange?: (layout: LayoutRectangle) => void;
}

export const initialTabBarLayout: LayoutRectangle = { x: 0, y: 0, width: 0, height: 0 };

/** Where the bottom tab bar last found itself, for views that must keep clear of it. */
export const TabBarContext = createContext<TabBarContextValue>({ layout: initialTabBarLayout });
