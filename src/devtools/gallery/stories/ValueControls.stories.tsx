/*
 * Shows the small controls for picking a value side by side, tied to one shared on/off state. Some
 * specimens show the state and others its opposite, so one press shows both looks changing at
 * once. The arrow selector has a state of its own, the index.
 */
import { useState } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { ArrowButtonGrosso } from '../../../ui/kit/controls/ArrowButtonGrosso';
import { ArrowButtonTheme, ArrowButtonType } from '../../../ui/kit/controls/ArrowButtonTheme';
import { ArrowSelector } from '../../../ui/kit/controls/ArrowSelector';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { Toggle } from '../../../ui/kit/controls/Toggle';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * The disabled arg reaches the toggles, the first two checkboxes and the arrow selector; the other
 * specimens are not given it.
 */
function ValueControls({ disabled }: { readonly disabled: boolean }) {
  const [index, setIndex] = useState(0);
  const [isOn, setIsOn] = useState(false);
  // Used by both toggles and the large checkbox. The plain Checkbox only logs its press, so it
  // changes when one of those is pressed, not by itself.
  const flip = () => setIsOn(!isOn);
  // Logs first, then stores the index, without which the selector would stay where it is. The
  // index is a place in availableValues, not a value: 2 stands for 10 minutes.
  const onChangeIndex = (next: number) => {
    action('onChangeIndex')(next);
    setIndex(next);
  };
  const specimens = {
    Toggle: <Toggle value={isOn} disabled={disabled} onPress={flip} />,
    opposite: <Toggle testID="opposite" value={!isOn} disabled={disabled} onPress={flip} />,
    Checkbox: <Checkbox selected={isOn} disabled={disabled} onPress={action('onPress')} />,
    large: <Checkbox selected={!isOn} size={dimensions.icon.small} disabled={disabled} onPress={flip} />,
    filled: <Checkbox selected={isOn} fill />,
    RadioButton: <RadioButton selected={isOn} />,
    selected: <RadioButton selected={!isOn} outerWidth={30} innerWidth={18} />,
    ArrowSelector: <ArrowSelector availableValues={[0, 5, 10]} suffix="min" {...{ index, onChangeIndex, disabled }} />,
    secondary: <ArrowButtonGrosso type={ArrowButtonType.Right} theme={ArrowButtonTheme.Secondary} />,
  };
  return (
    <Specimens>
      {Object.entries(specimens).map(([name, control]) => (
        <Specimen key={name} label={name}>
          {control}
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({
  component: ValueControls,
  args: { disabled: false },
  stories: { Default: {}, Disabled: { disabled: true } },
});
