import { isMobile } from '../../../../platform/flags';
import { OptionPickerGrosso } from './OptionPickerGrosso';
import { OptionPickerPiccolo } from './OptionPickerPiccolo';

/** A button that shows the current option and opens the others. */
export const OptionPicker = isMobile ? OptionPickerPiccolo : OptionPickerGrosso;
