import { useState } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import { rowStyles } from '../../../kit/controls/rows/rowStyles';
import { SettingsLabel } from '../../../kit/controls/rows/SettingsLabel';
import { Toggle } from '../../../kit/controls/Toggle';
import { FocusParent } from '../../../kit/focus/FocusParent';
import { TextWithLinkButton } from './TextWithLinkButton';

interface Props {
  readonly dataKey: string;
  readonly title: string;
  readonly text?: string;
  readonly required?: boolean;
  readonly initialValue: boolean;
  readonly onValueChange: (value: boolean) => void;
  readonly linkLabel?: string;
  readonly onLinkPress?: () => void;
}

const { margins, inputs } = dimensions;

const styles = createStyles({ row: { marginBottom: margins.large, marginHorizontal: inputs.focusBorder } });

/** Keeps its state to itself, as the text inputs of a form do. */
export function FormToggleSwitch({ dataKey, title, required, initialValue, onValueChange, ...description }: Props) {
  const [value, setValue] = useState(initialValue);
  const flip = () => {
    setValue(!value);
    onValueChange(!value);
  };
  return (
    // The focus enters at the switch, and first at one without which the form can't go on.
    <FocusParent enterStrategy="byPriority" focusPriority={required ? 1 : 0} style={[rowStyles.row, styles.row]}>
      <SettingsLabel
        label={title}
        required={required}
        renderDescription={() => <TextWithLinkButton {...description} />}
        style={rowStyles.gapAfter}
      />
      <Toggle testID={`switch_${dataKey}`} accessibilityLabel={title} value={value} onPress={flip} />
    </FocusParent>
  );
}
