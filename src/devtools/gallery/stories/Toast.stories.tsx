/*
 * Opens a toast from a button, so that it can be shown again after it closes. Opener hands its
 * close function to the toast as onClose, which ties the end of the toast to the state of the
 * button. Message and icon are flat args here because the controls choose single values, and Story
 * packs them into the toastConfig object.
 */
import { useMemo } from 'react';
import { SECOND_MS } from '../../../core/time';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { ToastProps } from '../../../ui/kit/modal/Toast';
import { Toast } from '../../../ui/kit/modal/Toast';
import { ToastPosition } from '../../../ui/kit/modal/ToastPosition';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { longText, shortText } from '../sampleTexts';

interface Props extends Pick<ToastProps, 'position' | 'closeOnPress' | 'duration'> {
  readonly toastMessage: string;
  readonly toastIcon: IconType;
}

function Story({ toastMessage: message, toastIcon: icon, ...props }: Props) {
  // Keeps the same object until icon or message changes, so a mere render again does not look like
  // a new config.
  const toastConfig = useMemo(() => ({ icon, message }), [icon, message]);
  return (
    <Opener text="Render toast" isOpenAtFirst={false}>
      {(close) => <Toast {...props} toastConfig={toastConfig} onClose={close} />}
    </Opener>
  );
}

/**
 * The duration is in milliseconds: it starts at three seconds, and the control offers zero to
 * five.
 */
export default defineStories<Props>({
  component: Story,
  args: {
    position: ToastPosition.Top,
    closeOnPress: false,
    duration: 3 * SECOND_MS,
    toastMessage: shortText,
    toastIcon: IconType.CheckGreen,
  },
  controls: {
    duration: [0, 1, 2, 3, 4, 5].map((seconds) => seconds * SECOND_MS),
    position: Object.values(ToastPosition),
    toastIcon: Object.values(IconType),
    toastMessage: [shortText, longText],
  },
  stories: {
    Default: {},
    'Position bottom': { position: ToastPosition.Bottom },
    'Close on press': { closeOnPress: true },
    'Long text': { toastMessage: longText },
  },
});
