import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LabeledTextInput } from '../../../kit/textInput/LabeledTextInput';
import type { FocusableTextInputProps } from '../../../kit/textInput/textInputProps';
import { FaultText } from './FaultText';

export interface InputProps
  extends Pick<
    FocusableTextInputProps,
    'autoFocus' | 'focusPriority' | 'initialValue' | 'inputProps' | 'maxLength' | 'onBlur' | 'onSubmitEditing' | 'ref'
  > {
  readonly dataKey: string;
  readonly title: string;
  readonly secure?: boolean;
  readonly required?: boolean;
  readonly fault?: string;
  readonly onValueChanged: (text: string) => void;
  readonly style?: StyleProp;
}

const styles = createStyles({ field: { marginVertical: 0 } });

/** Keeps its text to itself: a key that is typed draws nothing else. */
export function Input({ dataKey, title, secure, fault, onValueChanged, style, ...field }: InputProps) {
  return (
    <View style={style}>
      <LabeledTextInput
        {...field}
        testID={`input_${dataKey}`}
        label={title}
        secureTextEntry={secure}
        validationError={Boolean(fault)}
        onChangeText={onValueChanged}
        style={styles.field}
      />
      <FaultText dataKey={dataKey} text={fault} />
    </View>
  );
}
