/*
 * Shows conditional rendering with its condition met and unmet. The labelled specimen stays in
 * both stories, so the unmet case is visibly an empty frame instead of a blank page.
 */
import { If } from '../../../ui/kit/If';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { shortText } from '../sampleTexts';

/** The components that draw nothing of their own. */
function Conditions({ condition }: { readonly condition: boolean }) {
  return (
    <Specimens>
      <Specimen label="If">
        <If condition={condition}>
          <ZorvanText>{shortText}</ZorvanText>
        </If>
      </Specimen>
    </Specimens>
  );
}

export default defineStories({
  component: Conditions,
  args: { condition: true },
  stories: { Met: {}, NotMet: { condition: false } },
});
