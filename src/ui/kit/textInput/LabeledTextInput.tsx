import { useId } from 'react';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { size } from '../../foundation/scales';
import { TextType } from '../../foundation/text/TextType';
import { getLineHeight } from '../../foundation/text/textStyles';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../text/ZorvanText';
import { FocusableTextInput } from './FocusableTextInput';
import type { FocusableTextInputProps } from './textInputProps';

export interface LabeledTextInputProps extends FocusableTextInputProps {
  readonly label: string;
  readonly textType?: TextType;
  readonly required?: boolean;
  readonly style?: StyleProp;
}

const { margins, inputs } = dimensions;

const stylesUpdater = new StylesUpdater(({ input }) =>
  createStyles({
    column: { alignSelf: 'stretch', marginVertical: size(margins.xLarge, margins.large) },
    label: {
      color: input.label,
      marginHorizontal: inputs.focusBorder,
      marginBottom: size(margins.large, margins.medium),
    },
    mark: { color: input.required },
  }),
);

export function LabeledTextInput(props: LabeledTextInputProps) {
  const { label, textType = TextType.InputLabel, required, style, ...field } = props;
  const styles = useStyles(stylesUpdater);
  const labelId = useId();
  return (
    <View style={[styles.column, style]}>
      <ZorvanText id={labelId} textType={textType} style={[styles.label, { minHeight: getLineHeight(textType) }]}>
        {label}
        {required && (
          <ZorvanText textType={textType} style={styles.mark}>
            *
          </ZorvanText>
        )}
      </ZorvanText>
      <FocusableTextInput {...field} inputProps={{ 'aria-labelledby': labelId, ...field.inputProps }} />
    </View>
  );
}
