import type { ReactNode } from 'react';
import { createContext, useContext } from 'react';
import type { NativeActionEvent, NativeActions } from './nativeActions';
import { useNativeActionListener } from './useNativeActionListener';

const HotKeysContext = createContext<readonly NativeActions[]>([]);

interface Props {
  /** Keep the list the same object: every tile below renders when it changes. */
  readonly hotKeys: readonly NativeActions[];
  readonly children?: ReactNode;
}

export function HotKeysContextProvider({ hotKeys, children }: Props) {
  return <HotKeysContext value={hotKeys}>{children}</HotKeysContext>;
}

/** Reacts to the key only inside a provider that lists it, so that one tile can serve screens with and without it. */
export function useHotKey(action: NativeActions, handler: (event: NativeActionEvent) => void, active = true): void {
  const isDeclared = useContext(HotKeysContext).includes(action);
  useNativeActionListener(action, handler, { active: active && isDeclared });
}
