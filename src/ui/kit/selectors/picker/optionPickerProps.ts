import type { StyleProp } from '../../../foundation/elements/style';
import type { ButtonIcon } from '../../buttons/ButtonContent';
import type { IconType } from '../../icon/IconType';

export interface PickerOption {
  /** Unique within its list. */
  readonly key: string;
  readonly label: string;
  /** Where the label alone doesn't tell it from the others. */
  readonly accessibilityLabel?: string;
  readonly iconProps?: ButtonIcon;
}

export interface OptionPickerProps {
  readonly options: readonly PickerOption[];
  /** The key of the current option. The caller owns it. */
  readonly defaultOptionKey?: string;
  readonly onOptionSelected: (key: string) => void;
  readonly icon?: IconType;
  /** The title above the options; on big screens also a caption before the button. */
  readonly label?: string;
  readonly style?: StyleProp;
  /** Big screens only. */
  readonly columnCount?: number;
  readonly focusPriority?: number;
}
