import { View } from '../../../ui/foundation/elements/View';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ConditionalWrapper } from '../../../ui/kit/ConditionalWrapper';
import { NavigationFocusGuard } from '../../../ui/kit/focus/NavigationFocusGuard';
import { If } from '../../../ui/kit/If';
import { Case, Switch } from '../../../ui/kit/Switch';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { longText, shortText } from '../sampleTexts';

const frame = { borderWidth: 2, borderColor: '#fff8' };

/** The components that draw nothing of their own. */
function Conditions({ condition }: { readonly condition: boolean }) {
  return (
    <Specimens>
      <Specimen label="If">
        <If condition={condition}>
          <ZorvanText>{shortText}</ZorvanText>
        </If>
      </Specimen>
      <Specimen label="Switch">
        <Switch expression={condition}>
          <Case value={true}>
            <ZorvanText>{shortText}</ZorvanText>
          </Case>
          <Case value={false}>
            <ZorvanText>{longText}</ZorvanText>
          </Case>
        </Switch>
      </Specimen>
      <Specimen label="ConditionalWrapper">
        <ConditionalWrapper condition={condition} wrapper={(children) => <View style={frame}>{children}</View>}>
          <ZorvanText>{shortText}</ZorvanText>
        </ConditionalWrapper>
      </Specimen>
      <Specimen label="NavigationFocusGuard">
        <NavigationFocusGuard>
          <ZorvanButton text="Not covered" />
        </NavigationFocusGuard>
      </Specimen>
    </Specimens>
  );
}

export default defineStories({
  component: Conditions,
  args: { condition: true },
  stories: { Met: {}, NotMet: { condition: false } },
});
