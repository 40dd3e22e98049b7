import type { NavigationHelpers, ParamListBase, TabNavigationState } from '@react-navigation/core';
import type { ReactNode } from 'react';
import type { StyleProp } from '../../foundation/elements/style';

export interface TabButtonProps {
  /** The name of the tab's route. */
  readonly to: string;
  readonly testID?: string;
  readonly role: 'tab';
  readonly 'aria-selected': boolean;
  readonly style: StyleProp;
  readonly onPress: () => void;
  readonly children: ReactNode;
}

export interface TabOptions {
  readonly title?: string;
  readonly tabBarLabel?: (tab: { readonly focused: boolean }) => ReactNode;
  /** In place of the plain button. A tab whose button draws nothing takes no room. */
  readonly tabBarButton?: (props: TabButtonProps) => ReactNode;
  readonly tabBarButtonTestID?: string;
}

/** Sent before the tab is switched to, also for the open one. Preventing its default keeps the open tab. */
export type TabEventMap = Record<'tabPress', { data: undefined; canPreventDefault: true }>;

/** What a navigator that is built on the tab router hands to its bar. */
export interface TabBarProps {
  readonly state: Pick<TabNavigationState<ParamListBase>, 'key' | 'index' | 'routes'>;
  readonly descriptors: Readonly<Record<string, { readonly options: TabOptions }>>;
  readonly navigation: Pick<NavigationHelpers<ParamListBase, TabEventMap>, 'emit' | 'dispatch'>;
}
