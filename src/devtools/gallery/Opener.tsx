import type { ReactNode } from 'react';
import { useState } from 'react';
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';

/** Shows a modal from the start, over a button that opens it again. */
export function Opener({ children }: { readonly children: (close: () => void) => ReactNode }) {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <View style={defaultStyles.view}>
      <ZorvanButton text="Open" onPress={() => setIsOpen(true)} />
      {isOpen && children(() => setIsOpen(false))}
    </View>
  );
}
