import { TextType } from '../../../ui/foundation/text/TextType';
import { rowStyles } from '../../../ui/kit/controls/rows/rowStyles';
import { WizardLabel } from '../../../ui/kit/controls/rows/WizardLabel';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  readonly title: string;
  /** Under the title. */
  readonly message?: string;
  /** At the row's end. */
  readonly value?: string;
}

export function ReadOnlyRow({ title, message, value }: Props) {
  return (
    <WizardLabel title={title} message={message} style={rowStyles.asHighAsButtons}>
      {value && <ZorvanText textType={TextType.Body1}>{value}</ZorvanText>}
    </WizardLabel>
  );
}
