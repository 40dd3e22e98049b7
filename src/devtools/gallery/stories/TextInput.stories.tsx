/*
 * Shows a labelled text input in each of its states at once, one specimen per entry of STATES. The
 * args reach all the fields together, so a story such as "Edits on focus" changes the behaviour of
 * the whole set, while STATES decides what sets one field apart from another.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { LabeledTextInput } from '../../../ui/kit/textInput/LabeledTextInput';
import type { FocusableTextInputProps } from '../../../ui/kit/textInput/textInputProps';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * The key serves as specimen label, React key and testID, so renaming one also changes the testID.
 * The key "error" has one more effect: it makes the label required.
 */
const STATES: Record<string, FocusableTextInputProps> = {
  search: { type: 'search', placeholder: 'Title or actor', searchIcon: true, displayMobileBackButton: true },
  editable: { initialValue: 'Dana', editIndicatorIcon: true },
  clearable: { initialValue: 'News', clearIcon: true, clearIconAction: action('clearIconAction') },
  secure: { initialValue: 'secret', secureTextEntry: true },
  error: { initialValue: 'dana@', validationError: true },
  success: { initialValue: 'FREE30', success: true, textAlign: 'center' },
  empty: { placeholder: 'Year of birth', maxLength: 4 },
  disabled: { initialValue: 'Fixed', disabled: true },
};

/**
 * The state is spread after the shared props, so where both set the same prop the state wins.
 */
function Fields(props: FocusableTextInputProps) {
  return (
    <Specimens>
      {Object.entries(STATES).map(([name, state]) => (
        <Specimen key={name} label={name} width={dimensions.inputs.width.login - dimensions.margins.large * 2}>
          <LabeledTextInput label="Label" required={name === 'error'} testID={name} {...props} {...state} />
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({
  component: Fields,
  args: {
    enterEditModeOnFocus: false,
    delaySubmitEditing: false,
    onFocus: action('onFocus'),
    onBlur: action('onBlur'),
    onSubmitEditing: action('onSubmitEditing'),
  },
  stories: { Default: {}, 'Edits on focus': { enterEditModeOnFocus: true, delaySubmitEditing: true } },
});
