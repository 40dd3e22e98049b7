import type { ReactNode } from 'react';
import { View } from '../../foundation/elements/View';
import { defaultStyles } from '../../foundation/theme/createStyles';
import { useModalSlots } from './portals/ModalStack';
import { WhitePortal } from './portals/namedPortals';
import { useAnyModalVisible } from './useAnyModalVisible';

/** Gives modals a place above all of its children. They bring their contexts along, so no provider need enclose it. */
export function PortalManager({ children }: { readonly children: ReactNode }) {
  // Keeps the Tab key and screen readers inside the modal.
  const isCovered = useAnyModalVisible();
  return (
    <>
      <View inert={isCovered} style={defaultStyles.flex1}>
        {children}
      </View>
      <ModalPortal />
    </>
  );
}

function ModalPortal() {
  return useModalSlots((slots) => slots).map(({ name }) => <WhitePortal key={name} name={name} />);
}
