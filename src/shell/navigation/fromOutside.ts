import { CommonActions } from '@react-navigation/core';
import { navigationRef } from './navigationRef';

/** Back to where the form was opened, or to the plain form where it is the first screen. */
export function leaveSessionTransfer(): void {
  if (navigationRef.canGoBack()) {
    navigationRef.goBack();
  } else {
    const setParams = CommonActions.setParams({ user_code: undefined, sessionTransferEnabled: false });
    navigationRef.dispatch({ ...setParams, source: navigationRef.getCurrentRoute()?.key });
  }
}
