import { useState } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { createStyles } from '../../../foundation/theme/createStyles';
import { rowStyles } from '../../../kit/controls/rows/rowStyles';
import { SettingsLabel } from '../../../kit/controls/rows/SettingsLabel';
import { Toggle } from '../../../kit/controls/Toggle';
import { FocusParent } from '../../../kit/focus/FocusParent';
import { FaultText } from './FaultText';
import { TextWithLinkButton } from './TextWithLinkButton';

interface Props {
  readonly dataKey: string;
  readonly title: string;
  readonly text?: string;
  readonly required?: boolean;
  readonly initialValue: boolean;
  readonly fault?: string;
  readonly onValueChange: (value: boolean) => void;
  readonly linkLabel?: string;
  readonly onLinkPress?: () => void;
}

const { margins, inputs } = dimensions;

const styles = createStyles({
  field: { marginBottom: margins.large },
  row: { marginHorizontal: inputs.focusBorder },
});

/** Keeps its state to itself, as the text inputs of a form do. */
export function FormToggleSwitch({ dataKey, title, required, initialValue, fault, onValueChange, ...props }: Props) {
  const [value, setValue] = useState(initialValue);
  const flip = () => {
    setValue(!value);
    onValueChange(!value);
  };
  return (
    <View style={styles.field}>
      {/* The focus enters at the switch, and first at one without which the form can't go on. */}
      <FocusParent enterStrategy="byPriority" focusPriority={required ? 1 : 0} style={[rowStyles.row, styles.row]}>
        <SettingsLabel
          label={title}
          required={required}
          renderDescription={() => <TextWithLinkButton {...props} />}
          style={rowStyles.gapAfter}
        />
        <Toggle testID={`switch_${dataKey}`} accessibilityLabel={title} value={value} onPress={flip} />
      </FocusParent>
      <FaultText dataKey={dataKey} text={fault} />
    </View>
  );
}
