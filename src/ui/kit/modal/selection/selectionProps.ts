import type { ReactNode } from 'react';
import type { StyleProp } from '../../../foundation/elements/style';
import type { ButtonSize } from '../../buttons/ZorvanButtonTheme';
import type { PopupProps } from '../popupProps';
import type { ButtonsRowItem, ButtonsRowProps } from './ButtonsRow';

export type SelectionOption = ButtonsRowItem & { readonly selected?: boolean };

export interface OptionSection {
  readonly type?: undefined;
  readonly options: readonly SelectionOption[];
  readonly title?: string;
  /** A line under the section, on touch devices. */
  readonly separator?: boolean;
  readonly center?: boolean;
  readonly containerStyle?: StyleProp;
  readonly buttonSize?: ButtonSize;
}

export interface CustomSection {
  readonly type: 'custom';
  readonly renderSection: (index: number) => ReactNode;
}

export type SelectionSection = OptionSection | CustomSection;

export interface SelectionPopupProps extends Pick<ButtonsRowProps, 'buttonWidth' | 'buttonHeight' | 'centerFirstRow'> {
  readonly visible?: boolean;
  readonly sections: readonly SelectionSection[];
  readonly title?: string;
  readonly info?: string;
  readonly loading?: boolean;
  readonly onClose?: () => void;
  readonly popupProps?: PopupProps;
  /** With `buttonWidth`, which big screens have by default, the buttons stand in fixed columns. */
  readonly columnCount?: number;
  readonly columnStyle?: StyleProp;
  readonly buttonMargin?: number;
  readonly buttonTextStyle?: StyleProp;
  /** False shows the popup before its buttons have their common width. */
  readonly shouldWaitForButtons?: boolean;
  readonly activityIndicatorStyle?: StyleProp;
  /** Big screens only: after the sections. */
  readonly children?: ReactNode;
  /** Touch devices only: the row of a title's icons, above the sections. */
  readonly mediaIcons?: ReactNode;
  /** Touch devices only. Despite its name it takes away the padding above and below. */
  readonly disableHorizontalPadding?: boolean;
}
