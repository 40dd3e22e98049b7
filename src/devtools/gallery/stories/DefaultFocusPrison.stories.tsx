/*
 * Puts one button inside a focus prison and one outside, so there is somewhere to go when trying
 * to leave. Closed names no exit edges, while the other story lists left and right.
 */
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { Direction } from '../../../ui/kit/input/nativeActions';
import type { DefaultFocusPrisonProps } from '../../../ui/kit/lists/DefaultFocusPrison';
import { DefaultFocusPrison } from '../../../ui/kit/lists/DefaultFocusPrison';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * The prison takes a function as its child and hands it the focus state, which the inner button
 * merely displays through `staticallyFocused`.
 */
function Prison(props: DefaultFocusPrisonProps) {
  return (
    <Specimens>
      <Specimen label="prison">
        <DefaultFocusPrison {...props}>
          {(isFocused) => <ZorvanButton text="Inside" staticallyFocused={isFocused} />}
        </DefaultFocusPrison>
      </Specimen>
      <Specimen label="neighbour">
        <ZorvanButton text="Outside" />
      </Specimen>
    </Specimens>
  );
}

export default defineStories<DefaultFocusPrisonProps>({
  component: Prison,
  args: { focusOnAppear: true, onPress: action('onPress'), focusPrisonStateChanged: action('focused') },
  stories: { Closed: {}, 'Open sideways': { exitEdges: [Direction.Left, Direction.Right] } },
});
