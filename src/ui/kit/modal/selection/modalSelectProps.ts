import type { Key, ReactNode } from 'react';
import type { StyleProp } from '../../../foundation/elements/style';
import type { TextType } from '../../../foundation/text/TextType';
import type { ZorvanButtonProps } from '../../buttons/ZorvanButton';
import type { IconType } from '../../icon/IconType';
import type { ModalProps } from '../Modal';

export interface ModalSelectOption<Value> {
  readonly key: Key;
  readonly value: Value;
  readonly label?: string;
  readonly accessibilityLabel?: string;
  readonly style?: StyleProp;
  readonly buttonIcon?: ZorvanButtonProps['icon'];
  readonly buttonTextStyle?: StyleProp;
  readonly buttonTextType?: TextType;
  readonly loading?: boolean;
}

export interface ModalSelectProps<Value>
  extends Pick<ModalProps, 'layerPriority' | 'preventClosingOnBack' | 'accessibilityLabel'> {
  readonly options: readonly ModalSelectOption<Value>[];
  readonly visible?: boolean;
  readonly title?: string;
  readonly titleStyle?: StyleProp;
  /** The caller owns it: a press neither moves the mark nor closes. */
  readonly value?: Value;
  readonly defaultValue?: Value;
  readonly onChange?: (value: Value) => void;
  readonly onClose?: (value: Value | undefined) => void;
  readonly fullscreen?: boolean;
  /** More of them scroll. */
  readonly maxRows?: number;
  readonly loading?: boolean;
  readonly swipeable?: boolean;
  /** Marks the option whose value is identical to `value`. */
  readonly selectedOptionIcon?: IconType;
  /** Before the label. Like `renderButtonChild`, which draws under it, it is not asked for a falsy value. */
  readonly renderOptionIcon?: (value: NonNullable<Value>) => ReactNode;
  readonly renderButtonChild?: (value: NonNullable<Value>) => ReactNode;
  readonly showsScrollIndicator?: boolean;
  readonly bottomSection?: ReactNode;
  /** In place of the gradient. */
  readonly contentBackgroundColor?: string;
}
