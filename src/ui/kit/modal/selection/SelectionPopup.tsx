import { memo } from 'react';
import { isBigScreen } from '../../../../platform/flags';
import { SelectionPopupGrosso } from './SelectionPopupGrosso';
import { SelectionPopupPiccolo } from './SelectionPopupPiccolo';
import type { SelectionPopupProps } from './selectionProps';

const Form = isBigScreen ? SelectionPopupGrosso : SelectionPopupPiccolo;

/** Groups of options, as buttons of equal width. Each opening measures them anew and starts in the first group. */
export const SelectionPopup = memo(function SelectionPopup(props: SelectionPopupProps) {
  return props.visible ? <Form {...props} /> : null;
});
