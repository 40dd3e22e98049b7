/*
 * Shows the settings controls together on one page: a header, a text bar, a switch, a choice, a
 * button and a footer action. The switch and the choice keep their values in SettingsRows, so they
 * respond to presses, while the two buttons only report theirs.
 */
import { useState } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useToggle } from '../../../ui/foundation/hooks/useToggle';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { FooterAction } from '../../../ui/kit/controls/rows/FooterAction';
import { SettingsDetailsHeader } from '../../../ui/kit/controls/rows/SettingsDetailsHeader';
import { SettingsTextBar } from '../../../ui/kit/controls/rows/SettingsTextBar';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import { IconType } from '../../../ui/kit/icon/IconType';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

/**
 * Shared by Clear and Save, so both report under the same name.
 */
const onPress = action('onPress');

/**
 * Disabling reaches the switch, the choice, the button and the footer; the header and the text bar
 * are not told of it.
 */
function SettingsRows({ disabled, language }: { readonly disabled: boolean; readonly language: string }) {
  const [value, { toggle }] = useToggle();
  // The prop gives only the first value, and setChosen takes over from there. The same prop heads
  // the option list, so the starting value is one of the options.
  const [chosen, setChosen] = useState(language);
  const switchProps = { value, disabled, onPress: toggle };
  // The outer padding keeps the overscan distance at the sides. The inner view adds its own side
  // padding only where the screen is not big.
  return (
    <View
      style={{ flexGrow: 1, paddingTop: dimensions.margins.large, paddingHorizontal: dimensions.overscan.horizontal }}
    >
      <SettingsDetailsHeader icon={IconType.Lock} style={{ alignSelf: 'center' }} />
      <SettingsTextBar text="Dana" />
      <View
        style={{
          paddingVertical: dimensions.margins.xxLarge,
          paddingHorizontal: isBigScreen ? 0 : dimensions.margins.xxLarge,
        }}
      >
        <WizardToggleSwitch {...switchProps} title="Play the next episode" message="Starts when the credits roll" />
        <ChoiceRow
          title="Audio language"
          message="Where a title has it"
          value={chosen}
          options={[language, 'Hebrew', 'Arabic']}
          nameOption={(option) => option}
          disabled={disabled}
          onChange={setChosen}
        />
        <WizardButton description="Search history" label="Clear" disabled={disabled} onPress={onPress} />
      </View>
      <FooterAction text="Save" disabled={disabled} onPress={onPress} />
    </View>
  );
}

export default defineStories({
  component: SettingsRows,
  args: { disabled: false, language: 'English' },
  stories: {
    Default: {},
    Disabled: { disabled: true },
    'Long value': { language: 'Portuguese with audio description' },
  },
});
