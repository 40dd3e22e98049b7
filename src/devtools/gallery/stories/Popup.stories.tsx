/*
 * Lets the props of the basic popup be tried one by one, with a chosen number of text lines as
 * content. Story opens the popup through Opener and passes on everything except contentLines. The
 * default arguments form a complete popup, and each story overrides a few of them; controls lists
 * the values offered for some props.
 */
import { TextType } from '../../../ui/foundation/text/TextType';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction } from '../../../ui/kit/modal/PopupAction';
import type { PopupProps } from '../../../ui/kit/modal/popupProps';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { countTo } from '../SampleTile';

const { POSITIVE, NEUTRAL, NEGATIVE } = PopupAction;

interface Props extends PopupProps {
  readonly contentLines: number;
}

/**
 * The spread comes after visible and before onClose, so an argument could override visible, but
 * closing always goes to Opener.
 */
function Story({ contentLines, ...props }: Props) {
  return (
    <Opener text="Open Popup">
      {(close) => (
        <Popup visible {...props} onClose={close}>
          {countTo(contentLines).map((index) => (
            <ZorvanText key={index} style={{ color: 'white' }}>
              {`Content line ${index + 1}`}
            </ZorvanText>
          ))}
        </Popup>
      )}
    </Opener>
  );
}

/**
 * Shared by two stories. The one with disabled buttons spreads it first, so its own title replaces
 * this one.
 */
const allButtons = {
  title: 'All buttons',
  actions: [POSITIVE, NEUTRAL, NEGATIVE],
  positiveLabel: 'Positive button',
  neutralLabel: 'Neutral button',
  negativeLabel: 'Negative button',
};
/**
 * The leading undefined adds the choice of passing no type at all, next to every value of the
 * enum. Title and subtitle use the same list.
 */
const textTypes = [undefined, ...Object.values(TextType)];

/**
 * The entries of menuButtonDisabled form a list beside actions: the default has one of each, and
 * 'Disabled buttons' has three of each. Scrollable combines 100 content lines with a height limit,
 * so the content has a bound to scroll within.
 */
export default defineStories<Props>({
  component: Story,
  args: {
    contentLines: 0,
    title: 'Title',
    subtitle: '',
    actions: [NEGATIVE],
    actionsSeparator: false,
    menuButtonDisabled: [false],
    positiveLabel: '',
    neutralLabel: '',
    negativeLabel: 'Cancel',
    highlightedAction: POSITIVE,
    scrollable: false,
  },
  controls: {
    actions: [[NEGATIVE], [POSITIVE], [POSITIVE, NEGATIVE], [POSITIVE, NEUTRAL, NEGATIVE]],
    icon: [undefined, ...Object.values(IconType)],
    titleType: textTypes,
    subtitleType: textTypes,
    width: [undefined, 300, 600],
  },
  stories: {
    Default: {},
    'Subtitle and content': { contentLines: 1, subtitle: 'Subtitle' },
    'All buttons': allButtons,
    'Disabled buttons': { ...allButtons, title: 'Disabled buttons', menuButtonDisabled: [true, true, false] },
    Scrollable: { contentLines: 100, containerStyle: { maxHeight: '100%' }, scrollable: true, title: 'Scrollable' },
    Icon: { title: 'Icon', icon: IconType.MoreInfo },
    'Custom width': { contentLines: 1, title: 'Custom width', width: 300 },
  },
});
