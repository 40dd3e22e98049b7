/*
 * Shows a successful and a failed result in a centred column. It has the width of a popup but at
 * most 90 percent of its parent: a popup width of 500 in a parent of 400 gives 360.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

function Result(props: { readonly success: boolean; readonly title: string; readonly message: string }) {
  // The async handler returns a promise that resolves once the action has been called.
  return (
    <View style={{ alignSelf: 'center', width: dimensions.popup.width, maxWidth: '90%', paddingVertical: 32 }}>
      <StageResult {...props} buttonText="Continue" onButtonPress={async () => action('onButtonPress')()} />
    </View>
  );
}

export default defineStories({
  component: Result,
  args: { success: true, title: 'Your account is ready', message: 'We have sent you a confirmation' },
  stories: { Default: {}, Failure: { success: false, title: 'The link has expired', message: 'Ask for a new one' } },
});
