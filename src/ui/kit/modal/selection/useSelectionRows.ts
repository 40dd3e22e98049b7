import { useState } from 'react';
import type { ButtonsRowProps } from './ButtonsRow';
import type { OptionSection, SelectionPopupProps } from './selectionProps';

/** What both forms give to the row of a section, and whether the popup must still hide its unmeasured buttons. */
export function useSelectionRows(props: SelectionPopupProps, buttonMargin: number) {
  const { sections, loading, shouldWaitForButtons = true } = props;
  const [areButtonsReady, setButtonsReady] = useState(false);
  const hasButtons = !loading && sections.some((section) => !section.type && section.options.length > 0);

  const rowPropsOf = ({ options, buttonSize }: OptionSection): ButtonsRowProps => ({
    data: options.map(({ selected, ...option }) => ({
      border: true,
      isSelected: selected,
      textStyle: props.buttonTextStyle,
      ...option,
    })),
    columns: props.columnCount,
    buttonHeight: props.buttonHeight,
    buttonSize,
    centerFirstRow: props.centerFirstRow,
    xMargin: 2 * buttonMargin,
    yMargin: buttonMargin,
    onButtonsReady: options.length > 0 ? setButtonsReady : undefined,
  });

  return { rowPropsOf, isWaiting: shouldWaitForButtons && hasButtons && !areButtonsReady };
}
