/*
 * Shows a rich text popup with long and with short content. The long one joins the sample to a
 * copy in which the first "The last line" reads "The very end", which tells the two ends apart.
 * Neither handler changes the visible arg.
 */
import { RichTextLinkStyle } from '../../../ui/kit/text/RichTextLinkStyle';
import type { RichTextPopupProps } from '../../../ui/kit/text/RichTextPopup';
import { RichTextPopup } from '../../../ui/kit/text/RichTextPopup';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { sampleHtml } from '../sampleHtml';
import { longText } from '../sampleTexts';

export default defineStories<RichTextPopupProps>({
  component: RichTextPopup,
  args: {
    visible: true,
    title: 'Before you start',
    content: sampleHtml + sampleHtml.replace('The last line', 'The very end'),
    linkStyle: RichTextLinkStyle.UnderlinedText,
    onLinkPress: action('onLinkPress'),
    onPositive: action('onPositive'),
  },
  stories: { Long: {}, Short: { content: `<p>${longText}</p>` } },
});
