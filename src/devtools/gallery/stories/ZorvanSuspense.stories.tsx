/*
 * Shows the suspense wrapper itself, without a story component around it, with a debugDelay of
 * 3000, in place or full screen.
 */
import { ZorvanSuspense } from '../../../ui/kit/loading/ZorvanSuspense';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { shortText } from '../sampleTexts';

export default defineStories({
  component: ZorvanSuspense,
  args: { debugDelay: 3000, fullScreen: false, children: <ZorvanText>{shortText}</ZorvanText> },
  stories: { InPlace: {}, FullScreen: { fullScreen: true } },
});
