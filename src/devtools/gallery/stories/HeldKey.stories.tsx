/*
 * Offers two long sets of focusable items for a held arrow key to run through: a wrapped grid of
 * buttons and a list. The story picks which through the `Content` component, and mobile gets a
 * label instead.
 */
import { isMobile } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { defineStories } from '../defineStories';
import { SampleList } from '../SampleList';
import { countTo } from '../SampleTile';
import { Specimen } from '../Specimen';

const ITEMS = countTo(200);

/**
 * A button takes 280 plus a margin of 10 on both sides, so 300, and six fit a line: 60 buttons
 * make ten lines. Change the width and the margin together.
 */
const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', width: 6 * 300 },
  button: { width: 280, margin: 10 },
});

function Buttons() {
  return (
    <View style={styles.grid}>
      {countTo(60).map((number) => (
        <ZorvanButton key={number} text={`item ${number}`} style={styles.button} />
      ))}
    </View>
  );
}

/** What the bench holds an arrow key on. */
export default defineStories({
  component: ({ Content }: { readonly Content: typeof Buttons }) =>
    isMobile ? <Specimen label="For big screens only">{null}</Specimen> : <Content />,
  args: { Content: Buttons },
  stories: { Buttons: {}, List: { Content: () => <SampleList numbers={ITEMS} /> } },
});
