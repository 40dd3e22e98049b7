import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { WizardLabel } from '../../../ui/kit/controls/rows/WizardLabel';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  readonly title: string;
  /** Under the title. */
  readonly message?: string;
  /** At the row's end. */
  readonly value?: string;
}

const { buttons, margins } = dimensions;

// As high as the rows with a button among which it stands.
const styles = createStyles({
  row: { justifyContent: 'center', minHeight: buttons.large + margins.medium, marginVertical: margins.small },
});

export function ReadOnlyRow({ title, message, value }: Props) {
  return (
    <WizardLabel title={title} message={message} messageAsDescription style={styles.row}>
      {value && <ZorvanText textType={TextType.Body1}>{value}</ZorvanText>}
    </WizardLabel>
  );
}
