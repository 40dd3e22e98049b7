/*
 * Holds the open state for content that is drawn by a function and given the means to close
 * itself.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';

interface Props {
  readonly text?: string;
  /**
   * Read at the first mount only; a later change opens or closes nothing.
   */
  readonly isOpenAtFirst?: boolean;
  /**
   * Called only while open, so closing unmounts the content and drops its state.
   */
  readonly children: (close: () => void) => ReactNode;
}

/** A button, and what it opens again whenever that has been closed. */
export function Opener({ text = 'Open', isOpenAtFirst = true, children }: Props) {
  const [isOpen, setIsOpen] = useState(isOpenAtFirst);
  return (
    <View style={defaultStyles.view}>
      <ZorvanButton text={text} onPress={() => setIsOpen(true)} />
      {isOpen && children(() => setIsOpen(false))}
    </View>
  );
}
