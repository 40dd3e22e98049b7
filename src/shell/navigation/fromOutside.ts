import { CommonActions } from '@react-navigation/core';
import type { AppRoutes } from '../../core/AppRoutes';
import { navigateDynamic } from '../../ui/frame/navigation/destinations';
import { navigationRef } from './navigationRef';

export function openRoute(route: AppRoutes): void {
  if (navigationRef.isReady()) navigateDynamic(navigationRef, route);
}

/** Back to where the form was opened, or to the plain form where it is the first screen. */
export function leaveSessionTransfer(): void {
  if (navigationRef.canGoBack()) {
    navigationRef.goBack();
  } else {
    const setParams = CommonActions.setParams({ user_code: undefined, sessionTransferEnabled: false });
    navigationRef.dispatch({ ...setParams, source: navigationRef.getCurrentRoute()?.key });
  }
}
