import { SelectionPopup } from '../../modal/selection/SelectionPopup';
import type { SelectionPopupProps } from '../../modal/selection/selectionProps';
import type { PickerOption } from './optionPickerProps';

interface Props<Option> extends Pick<SelectionPopupProps, 'visible' | 'title' | 'columnCount' | 'onClose'> {
  readonly options: readonly Option[];
  readonly selectedKey: string | undefined;
  readonly onOptionPress: (option: Option) => void;
}

const DEFAULT_COLUMNS = 3;
const BUTTON_WIDTH = 306;
const NARROW_WIDTH = 994;
const WIDE_WIDTH = 1300;

/** The options of a big screen's picker, in columns. The focus enters at the selected one. */
export function OptionsPopup<Option extends PickerOption>(props: Props<Option>) {
  const columnCount = props.columnCount || DEFAULT_COLUMNS;
  const buttons = props.options.map((option) => ({
    key: option.key,
    text: option.label,
    icon: option.iconProps,
    selected: option.key === props.selectedKey,
    focusPriority: option.key === props.selectedKey ? 1 : 0,
    onPress: () => props.onOptionPress(option),
  }));

  return (
    <SelectionPopup
      visible={props.visible}
      title={props.title}
      sections={[{ options: buttons }]}
      columnCount={columnCount}
      buttonWidth={BUTTON_WIDTH}
      centerFirstRow
      shouldWaitForButtons={false}
      onClose={props.onClose}
      popupProps={{ width: columnCount > 2 ? WIDE_WIDTH : NARROW_WIDTH }}
    />
  );
}
