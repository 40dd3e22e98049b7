import { useState } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { SelectionPopup } from '../../../ui/kit/modal/selection/SelectionPopup';
import type { SelectionPopupProps, SelectionSection } from '../../../ui/kit/modal/selection/selectionProps';

interface AnswersProps extends Pick<SelectionPopupProps, 'columnCount' | 'buttonWidth'> {
  readonly title: string;
  readonly options: readonly string[];
  readonly nameOption: (option: string) => string;
  /** Marked at first. */
  readonly value: string;
  /** What the marked option means, below all of them. */
  readonly explain?: (option: string) => SelectionSection;
  readonly onChange: (option: string) => void;
}

interface Props extends AnswersProps {
  /** In place of the row's. */
  readonly popupTitle?: string;
  readonly disabled: boolean;
}

/** A setting with its value on a button, which opens all values. */
export function AnswerRow({ disabled, popupTitle, ...answers }: Props) {
  const { title, value, nameOption } = answers;
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <WizardButton
        isNarrow
        description={title}
        label={nameOption(value)}
        disabled={disabled}
        onPress={() => setIsOpen(true)}
      />
      {isOpen && <Answers {...answers} title={popupTitle ?? title} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/** A press only marks an option. It is chosen with OK. */
function Answers({
  options,
  nameOption,
  value,
  explain,
  onChange,
  ...popup
}: AnswersProps & { readonly onClose: () => void }) {
  const [marked, setMarked] = useState(value);
  const buttons = options.map((option) => ({
    key: option,
    text: nameOption(option),
    selected: option === marked,
    focusPriority: option === value ? 1 : 0,
    onPress: () => setMarked(option),
  }));
  return (
    <SelectionPopup
      visible
      {...popup}
      buttonMargin={dimensions.margins.medium}
      sections={[{ options: buttons, center: true }, ...(explain ? [explain(marked)] : [])]}
      popupProps={{ actions: popupReversedActions, onPositive: () => marked && onChange(marked) }}
    />
  );
}
