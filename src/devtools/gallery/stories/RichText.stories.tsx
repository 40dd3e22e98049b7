/*
 * Shows sample HTML as padded rich text, with link presses passed to an action. The stories change
 * the link style and text type, or swap in the hostile sample.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { RichText } from '../../../ui/kit/text/RichText';
import { RichTextLinkStyle } from '../../../ui/kit/text/RichTextLinkStyle';
import type { RichTextProps } from '../../../ui/kit/text/rich/RichTextComponent';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { hostileHtml, sampleHtml } from '../sampleHtml';

/**
 * No link style is set in the shared args, so Default and Hostile leave that choice to RichText.
 */
export default defineStories<RichTextProps>({
  component: RichText,
  args: {
    htmlContent: sampleHtml,
    containerStyle: { padding: dimensions.margins.xxLarge },
    onLinkPress: action('onLinkPress'),
  },
  controls: { linkStyle: [RichTextLinkStyle.NoUnderline, RichTextLinkStyle.UnderlinedText] },
  stories: {
    Default: {},
    UnderlinedBody: { linkStyle: RichTextLinkStyle.UnderlinedText, textType: TextType.Body },
    Hostile: { htmlContent: hostileHtml },
  },
});
