/*
 * Shows a scrollable text in a square frame, with a button below it for the focus to move on to.
 * The story sets the direction and by how much the content exceeds the frame, and the number of
 * focus holders goes to the action log.
 */
import { View } from '../../../ui/foundation/elements/View';
import { getValue } from '../../../ui/foundation/getValue';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { InteractiveScrollView } from '../../../ui/kit/text/InteractiveScrollView';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { longText, shortText } from '../sampleTexts';

const SIDE = getValue({ defaultValue: 600, mobile: 300 });

const styles = createStyles({
  page: { alignItems: 'center', padding: 24 },
  frame: { width: SIDE, height: SIDE, backgroundColor: '#333' },
});

function ScrollingText({ horizontal, overflow }: { readonly horizontal: boolean; readonly overflow: number }) {
  // The computed key comes last and overrides one side. With a side of 600 and an overflow of 250,
  // a vertical story gets 600 by 850 and a horizontal one 850 by 600. An overflow of 0 leaves
  // content as large as the frame. The text's hidden overflow keeps its length from adding to that
  // size.
  const size = { width: SIDE, height: SIDE, [horizontal ? 'width' : 'height']: SIDE + overflow };
  return (
    <View style={styles.page}>
      <View style={styles.frame}>
        <InteractiveScrollView
          testID="viewport"
          focusWhenReady
          horizontal={horizontal}
          onFocusHoldersCount={action('onFocusHoldersCount')}
        >
          <ZorvanText testID="content" style={[size, { overflow: 'hidden' }]}>
            {overflow > 0 ? `${longText}\n\n`.repeat(4) : shortText}
          </ZorvanText>
        </InteractiveScrollView>
      </View>
      <ZorvanButton text="Below" />
    </View>
  );
}

export default defineStories({
  component: ScrollingText,
  args: { horizontal: false, overflow: 250 },
  controls: { overflow: [250, 0] },
  stories: { Vertical: {}, Horizontal: { horizontal: true }, Fits: { overflow: 0 } },
});
