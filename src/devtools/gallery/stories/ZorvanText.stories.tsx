/*
 * Shows a single text whose content, type and way of shortening can be changed. It stands in a
 * vertical scroller, so a long text without a line limit can still be read to its end.
 */
import { TextType } from '../../../ui/foundation/text/TextType';
import { ZorvanVerticalScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import type { ZorvanTextProps } from '../../../ui/kit/text/ZorvanText';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { centredStyle } from '../centredStyle';
import { defineStories } from '../defineStories';
import { longText, shortText } from '../sampleTexts';

interface Props
  extends Pick<
    ZorvanTextProps,
    'textType' | 'upperCase' | 'customEllipsizeEnabled' | 'numberOfLines' | 'ellipsizeMode'
  > {
  readonly text: string;
}

/**
 * The text becomes the child, and the rest goes on as props. The style comes last, so the colour
 * stays white whatever the text type.
 */
function Story({ text, ...props }: Props) {
  return (
    <ZorvanVerticalScrollView contentContainerStyle={centredStyle}>
      <ZorvanText {...props} style={{ color: 'white' }}>
        {text}
      </ZorvanText>
    </ZorvanVerticalScrollView>
  );
}

/**
 * Neighbouring stories differ by one setting where they can: the two with one line differ only in
 * customEllipsizeEnabled. The undefined text type leaves the choice to ZorvanText.
 */
export default defineStories<Props>({
  component: Story,
  args: { upperCase: false, customEllipsizeEnabled: false, numberOfLines: 0, text: shortText },
  controls: {
    text: [shortText, longText],
    textType: [undefined, ...Object.values(TextType)],
    ellipsizeMode: ['tail', 'clip'],
  },
  stories: {
    Short: {},
    'Short upperCase': { upperCase: true },
    Long: { text: longText },
    'Long numberOfLines: 1': { numberOfLines: 1, text: longText },
    'Long numberOfLines: 1, customEllipsizeEnabled (android only)': {
      numberOfLines: 1,
      text: longText,
      customEllipsizeEnabled: true,
    },
    'TextType: Title': { textType: TextType.Title, text: 'Text type: Title' },
  },
});
