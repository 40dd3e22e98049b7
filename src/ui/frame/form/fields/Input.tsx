import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../kit/text/ZorvanText';
import { LabeledTextInput } from '../../../kit/textInput/LabeledTextInput';
import type { FocusableTextInputProps } from '../../../kit/textInput/textInputProps';

export interface InputProps
  extends Pick<
    FocusableTextInputProps,
    'autoFocus' | 'focusPriority' | 'initialValue' | 'inputProps' | 'maxLength' | 'onSubmitEditing' | 'ref'
  > {
  readonly dataKey: string;
  readonly title: string;
  readonly secure?: boolean;
  readonly required?: boolean;
  readonly error?: string;
  readonly onValueChanged: (text: string) => void;
  readonly style?: StyleProp;
}

const { margins, inputs } = dimensions;

const stylesUpdater = new StylesUpdater(({ input }) =>
  createStyles({
    field: { marginVertical: 0 },
    error: {
      marginTop: margins.xsmall,
      marginHorizontal: inputs.focusBorder,
      // The border's red is too dark to be read.
      color: input.background.error,
    },
  }),
);

/** Keeps its text to itself: a key that is typed draws nothing else. */
export function Input({ dataKey, title, secure, error, onValueChanged, style, ...field }: InputProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={style}>
      <LabeledTextInput
        {...field}
        testID={`input_${dataKey}`}
        label={title}
        secureTextEntry={secure}
        validationError={Boolean(error)}
        onChangeText={onValueChanged}
        style={styles.field}
      />
      {error ? (
        <ZorvanText role="alert" testID={`input_error_${dataKey}`} textType={TextType.Validation} style={styles.error}>
          {error}
        </ZorvanText>
      ) : null}
    </View>
  );
}
