/*
 * Shows a notice with its texts and a row of two buttons. The texts go to Notice unchanged, while
 * the loading flag goes only to the buttons, whose presses are logged.
 */
import { View } from '../../../ui/foundation/elements/View';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ActionRow } from '../../../ui/kit/modal/ActionRow';
import type { NoticeTexts } from '../../../ui/kit/modal/Notice';
import { Notice } from '../../../ui/kit/modal/Notice';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

type Props = NoticeTexts & { readonly loading: boolean };

/**
 * One flag sets both buttons: when it is true, the retry button is loading and the sign-out button
 * is disabled. Taking it out of the props keeps it from being spread into Notice.
 */
function Story({ loading, ...texts }: Props) {
  return (
    <View style={defaultStyles.view}>
      <Notice {...texts}>
        <ActionRow
          actions={[
            { text: 'Try again', testID: 'button_retry', highlighted: true, loading, onPress: action('onRetry') },
            { text: 'Sign out', testID: 'button_sign_out', disabled: loading, onPress: action('onSignOut') },
          ]}
        />
      </Notice>
    </View>
  );
}

export default defineStories<Props>({
  component: Story,
  args: {
    icon: IconType.WarningCircle,
    title: 'No connection',
    message: 'Check the cable or the wireless network.',
    subtitle: 'Error code 1001',
    loading: false,
  },
  stories: { Default: {}, Busy: { loading: true } },
});
