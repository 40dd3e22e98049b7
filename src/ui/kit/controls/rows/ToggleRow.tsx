import { rowStyles } from './rowStyles';
import type { WizardToggleSwitchProps } from './WizardToggleSwitch';
import { WizardToggleSwitch } from './WizardToggleSwitch';

export function ToggleRow(props: WizardToggleSwitchProps) {
  return <WizardToggleSwitch {...props} messageAsDescription style={rowStyles.asHighAsButtons} />;
}
