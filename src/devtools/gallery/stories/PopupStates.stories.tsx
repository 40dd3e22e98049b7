/*
 * Shows the popup in its less usual states, such as busy, refusing to close, long, narrow and full
 * screen. Story draws the text as content and decides whether the popup gets a close function,
 * while the action callbacks are logged.
 */
import type { ComponentProps } from 'react';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction, popupDefaultActions } from '../../../ui/kit/modal/PopupAction';
import type { PopupProps } from '../../../ui/kit/modal/popupProps';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { longText, shortText } from '../sampleTexts';

/**
 * With staysOpen, onClose is undefined, so the popup has no way to tell Opener to close it. Both
 * extra props are taken out before the spread and don't reach Popup.
 */
function Story({ text, staysOpen, ...props }: PopupProps & { readonly text: string; readonly staysOpen: boolean }) {
  return (
    <Opener>
      {(close) => (
        <Popup visible {...props} onClose={staysOpen ? undefined : close}>
          <ZorvanText>{text}</ZorvanText>
        </Popup>
      )}
    </Opener>
  );
}

/**
 * Busy sets the states by position: the first button is loading and the second is disabled. It
 * also turns dismissable off and staysOpen on, whereas DeclinesToClose changes staysOpen alone and
 * remains dismissable.
 */
export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: {
    title: 'Delete this recording?',
    subtitle: shortText,
    text: 'It will be gone from all your devices.',
    actions: popupDefaultActions,
    staysOpen: false,
    dismissable: true,
    onPositive: action('onPositive'),
    onNegative: action('onNegative'),
    onNeutral: action('onNeutral'),
    onModalClose: action('onModalClose'),
  },
  stories: {
    Default: {},
    ThreeActions: {
      icon: IconType.WarningCircle,
      actions: [PopupAction.NEGATIVE, PopupAction.NEUTRAL, PopupAction.POSITIVE],
      neutralLabel: 'Later',
      actionsSeparator: true,
      menuHasPreferredFocus: true,
      focusPositiveAction: true,
    },
    Busy: { menuButtonDisabled: [false, true], menuButtonLoading: [true], dismissable: false, staysOpen: true },
    DeclinesToClose: { staysOpen: true },
    Long: { scrollable: true, text: `${longText} `.repeat(8) },
    CustomWidth: { width: 300, actions: [PopupAction.NEGATIVE] },
    FullScreen: { fullScreen: true },
  },
});
