import { dimensions } from '../../../foundation/dimensions';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../kit/text/ZorvanText';

interface Props {
  readonly dataKey: string;
  readonly text?: string;
}

const { margins, inputs } = dimensions;

const stylesUpdater = new StylesUpdater(({ input }) =>
  createStyles({
    text: {
      // Clear of the line around a focused field.
      marginTop: inputs.focusBorder + margins.small,
      marginHorizontal: inputs.focusBorder,
      // The border's red is too dark to be read.
      color: input.required,
    },
  }),
);

/** What is wrong with a field, under it. */
export function FaultText({ dataKey, text }: Props) {
  const styles = useStyles(stylesUpdater);
  if (!text) return null;
  return (
    <ZorvanText role="alert" testID={`input_error_${dataKey}`} textType={TextType.SubheadRegular} style={styles.text}>
      {text}
    </ZorvanText>
  );
}
