import type { ToggleProps } from '../Toggle';
import { Toggle } from '../Toggle';
import { rowStyles } from './rowStyles';
import type { WizardLabelProps } from './WizardLabel';
import { WizardLabel } from './WizardLabel';

export interface WizardToggleSwitchProps
  extends Pick<WizardLabelProps, 'title' | 'message'>,
    Pick<ToggleProps, 'value' | 'disabled' | 'onPress'> {}

/** A row that ends in a toggle. */
export function WizardToggleSwitch({ title, message, disabled, ...toggle }: WizardToggleSwitchProps) {
  return (
    <WizardLabel title={title} message={message} disabled={disabled} style={rowStyles.asHighAsButtons}>
      <Toggle {...toggle} disabled={disabled} accessibilityLabel={title} />
    </WizardLabel>
  );
}
