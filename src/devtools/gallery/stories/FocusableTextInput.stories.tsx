/*
 * Shows the text field in several states in one column, all sharing the props picked in the
 * gallery. `Fields` lays each entry of `FIELDS` over the story's args, so a story switches a
 * feature on for the whole column while every field keeps its own state.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FocusableTextInput } from '../../../ui/kit/textInput/FocusableTextInput';
import type { FocusableTextInputProps } from '../../../ui/kit/textInput/textInputProps';
import { centredStyle } from '../centredStyle';
import { defineStories } from '../defineStories';
import { longText } from '../sampleTexts';

const styles = createStyles({
  column: { width: dimensions.inputs.width.settings },
  field: { marginVertical: dimensions.margins.medium },
});

/**
 * `initialValue` is also the React key in `Fields`, so it must be present and differ between
 * entries.
 */
const FIELDS: readonly FocusableTextInputProps[] = [
  { initialValue: 'default' },
  { initialValue: 'Type search', type: 'search' },
  { initialValue: 'success', success: true },
  { initialValue: 'validation error', validationError: true },
  { initialValue: 'disabled', disabled: true },
];

/**
 * The entry is spread after the shared props and wins. With `secureTextEntry` set by a story all
 * fields get it, but a shared `initialValue` would never show.
 */
function Fields(props: FocusableTextInputProps) {
  return (
    <View style={[centredStyle, styles.column]}>
      {FIELDS.map((field) => (
        <View key={field.initialValue} style={styles.field}>
          <FocusableTextInput {...props} {...field} />
        </View>
      ))}
    </View>
  );
}

/**
 * These args hold what the fields have in common. States such as `success` or `disabled` belong in
 * `FIELDS`, where they touch one field.
 */
export default defineStories<FocusableTextInputProps>({
  component: Fields,
  args: {
    clearIcon: false,
    delaySubmitEditing: false,
    displayMobileBackButton: false,
    editIndicatorIcon: false,
    enterEditModeOnFocus: false,
    placeholder: 'Quote Quote',
    searchIcon: false,
    secureTextEntry: false,
    textAlign: 'center',
  },
  controls: { textAlign: ['center', 'left', 'right', 'justify'], placeholder: ['Quote Quote', longText, ''] },
  stories: {
    Default: {},
    'Display mobile back button': { displayMobileBackButton: true },
    'Secure text entry': { secureTextEntry: true },
    'Clear icon': { clearIcon: true },
    'Edit indicator icon': { editIndicatorIcon: true },
  },
});
