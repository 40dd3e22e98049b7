import { memo } from 'react';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import type { ToggleProps } from '../Toggle';
import { Toggle } from '../Toggle';
import { rowStyles } from './rowStyles';
import type { WizardLabelProps } from './WizardLabel';
import { WizardLabel } from './WizardLabel';

export interface WizardToggleProps extends Pick<ToggleProps, 'value' | 'onPress' | 'disabled' | 'accessibilityLabel'> {
  readonly style?: StyleProp;
}

export type WizardToggleSwitchProps = WizardLabelProps & Pick<ToggleProps, 'value' | 'onPress'>;

const WizardToggle = memo(function WizardToggle({ style, ...toggle }: WizardToggleProps) {
  return (
    <View style={style}>
      <Toggle {...toggle} />
    </View>
  );
});

/** A row that ends in a toggle. Its children stand between the title and the toggle. */
export function WizardToggleSwitch({ value, onPress, children, ...label }: WizardToggleSwitchProps) {
  return (
    <WizardLabel {...label}>
      {children}
      <WizardToggle
        value={value}
        disabled={label.disabled}
        accessibilityLabel={label.title}
        style={children ? rowStyles.gapBefore : undefined}
        onPress={onPress}
      />
    </WizardLabel>
  );
}
