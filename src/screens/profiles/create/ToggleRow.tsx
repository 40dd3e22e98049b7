import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { WizardToggleSwitchProps } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';

const { buttons, margins } = dimensions;

// As high as the rows with a button among which it stands.
const styles = createStyles({
  row: { justifyContent: 'center', minHeight: buttons.large + margins.medium, marginVertical: margins.small },
});

export function ToggleRow(props: WizardToggleSwitchProps) {
  return <WizardToggleSwitch {...props} messageAsDescription style={styles.row} />;
}
