import { dimensions } from '../../../foundation/dimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import type { WizardToggleSwitchProps } from './WizardToggleSwitch';
import { WizardToggleSwitch } from './WizardToggleSwitch';

const { buttons, margins } = dimensions;

// As high as the rows with a button among which it stands.
const styles = createStyles({
  row: { justifyContent: 'center', minHeight: buttons.large + margins.medium, marginVertical: margins.small },
});

export function ToggleRow(props: WizardToggleSwitchProps) {
  return <WizardToggleSwitch {...props} messageAsDescription style={styles.row} />;
}
