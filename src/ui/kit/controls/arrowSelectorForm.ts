import type { StyleProp } from '../../foundation/elements/style';
import { size } from '../../foundation/scales';

export const arrowSelector = { height: size(76, 30), width: size(76, 30), arrowSize: size(28, 20) } as const;

export interface ArrowSelectorLook {
  readonly disabled?: boolean;
  readonly textFieldWidth?: number;
  /** Big screens only. */
  readonly displayOnlyArrows?: boolean;
  readonly style?: StyleProp;
}

export interface ArrowSelectorFormProps extends ArrowSelectorLook {
  readonly displayValue: string;
  readonly arrowLeftDisabled: boolean;
  readonly arrowRightDisabled: boolean;
  readonly onArrowPressLeft: () => void;
  readonly onArrowPressRight: () => void;
}
