/*
 * Lays out breadcrumb buttons in their focus states side by side, all at the standard breadcrumb
 * width, with a long label to show how text that may not fit is handled. Presses report the
 * category's label to the logged `onPress`.
 */
import { BreadcrumbButton } from '../../../screens/pages/breadcrumbs/BreadcrumbButton';
import { breadcrumbButtonWidth } from '../../../screens/pages/breadcrumbs/breadcrumbDimensions';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * `staticallyFocused` has three meaningful values here: `undefined` leaves focus to the button,
 * while `true` and `false` dictate the look from outside, as a row would.
 */
const STATES = [
  { name: 'takes the focus itself', label: 'Drama', staticallyFocused: undefined },
  { name: 'focused by its row', label: 'Comedy', staticallyFocused: true },
  { name: 'at rest', label: 'Family', staticallyFocused: false },
  { name: 'long', label: 'Documentaries about nature, history and faraway places', staticallyFocused: false },
];

function Breadcrumbs({ onPress }: { readonly onPress: (label: string) => void }) {
  return (
    <Specimens>
      {STATES.map(({ name, label, staticallyFocused }) => (
        <Specimen key={name} label={name}>
          <BreadcrumbButton
            category={{ label, children: [], inlineSubcategories: false, isAdult: false }}
            text={label}
            style={{ width: breadcrumbButtonWidth }}
            staticallyFocused={staticallyFocused}
            onPress={(category) => onPress(category.label)}
          />
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({
  component: Breadcrumbs,
  args: { onPress: action('onPress') },
  stories: { Default: {} },
});
