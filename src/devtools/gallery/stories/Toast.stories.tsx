import type { ComponentProps } from 'react';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { ToastProps } from '../../../ui/kit/modal/Toast';
import { Toast } from '../../../ui/kit/modal/Toast';
import { ToastPosition } from '../../../ui/kit/modal/ToastPosition';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { longText } from '../sampleTexts';

function Story(props: ToastProps) {
  return <Opener>{(close) => <Toast {...props} onClose={close} />}</Opener>;
}

export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: {
    toastConfig: { icon: IconType.Check, message: 'Your viewing history has been cleared.' },
    closeOnPress: true,
  },
  stories: {
    Default: {},
    Top: { position: ToastPosition.Top },
    LongText: { toastConfig: { icon: IconType.Check, message: longText } },
  },
});
