/*
 * Shows a result panel with a picture, a message and two buttons, one of which waits for a
 * promise. The picture is inline SVG markup, so nothing has to be loaded.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { FormAsyncButton, FormButton } from '../../../ui/kit/buttons/FormButton';
import { FormResult } from '../../../ui/kit/controls/FormResult';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

const IMAGE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 24">
  <circle cx="30" cy="12" r="11" fill="#0cb072"/><path d="m25 12 4 4 7-8" fill="none" stroke="#fff" stroke-width="2"/>
</svg>`;

/**
 * Logs at once and settles after 1.5 seconds, which leaves time to see the button while its work
 * is pending.
 */
const work = () => {
  action('work')();
  return new Promise((resolve) => setTimeout(resolve, 1500));
};

/**
 * Title and style come after the spread and stay fixed, while image and message may be left out,
 * as "Title only" does.
 */
function Result(props: { readonly image?: string; readonly message?: string }) {
  const style = { alignSelf: 'center', width: dimensions.popup.width, maxWidth: '90%', paddingVertical: 32 } as const;
  return (
    <FormResult {...props} title="Your account is ready" style={style}>
      <FormAsyncButton positive text="Start watching" onPress={work} />
      <FormButton text="Later" onPress={action('onPress')} />
    </FormResult>
  );
}

export default defineStories({
  component: Result,
  args: {},
  stories: { Default: { image: IMAGE, message: 'We have sent you a confirmation' }, 'Title only': {} },
});
