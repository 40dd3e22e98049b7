import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { WizardLabel } from '../../../ui/kit/controls/rows/WizardLabel';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { buttons, margins } = dimensions;

// As high as the rows with a button among which it stands.
const styles = createStyles({
  row: { justifyContent: 'center', minHeight: buttons.large + margins.medium, marginVertical: margins.small },
});

/** What can only be read. */
export function ValueRow({ title, value }: { readonly title: string; readonly value: string }) {
  return (
    <WizardLabel title={title} messageAsDescription style={styles.row}>
      <ZorvanText textType={TextType.Body1}>{value}</ZorvanText>
    </WizardLabel>
  );
}
