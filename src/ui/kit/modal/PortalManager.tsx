import type { ReactNode } from 'react';
import { createContext, useState } from 'react';
import { View } from 'react-native';
import { defaultStyles } from '../../foundation/theme/createStyles';
import { useAnyModalVisible } from './useAnyModalVisible';

export const ModalHostContext = createContext<HTMLElement | null>(null);

/** Gives modals a place above all of its children. */
export function PortalManager({ children }: { readonly children: ReactNode }) {
  const [host, setHost] = useState<HTMLElement | null>(null);
  // Keeps the Tab key and screen readers inside the modal.
  const isCovered = useAnyModalVisible();
  return (
    <ModalHostContext value={host}>
      <View inert={isCovered} style={defaultStyles.flex1}>
        {children}
      </View>
      <div ref={setHost} />
    </ModalHostContext>
  );
}
