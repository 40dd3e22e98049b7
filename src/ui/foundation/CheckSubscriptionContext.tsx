import type { ReactNode } from 'react';
import { createContext, useMemo } from 'react';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';

export interface CheckSubscription {
  /** The screen that checks the subscription is part of the navigation. */
  readonly visible: boolean;
  readonly mainSubscription?: UserSubscriptionObject;
}

export const CheckSubscriptionContext = createContext<CheckSubscription>({ visible: false });

export function CheckSubscriptionContextProvider({
  visible,
  mainSubscription,
  children,
}: CheckSubscription & { readonly children: ReactNode }) {
  const value = useMemo(() => ({ visible, mainSubscription }), [visible, mainSubscription]);
  return <CheckSubscriptionContext value={value}>{children}</CheckSubscriptionContext>;
}
