/*
 * Shows the same padded text and Close button inside different modal containers. Story builds that
 * content, and the wrap function of each story decides what surrounds it. Opener supplies the
 * close function that both the button and wrap receive.
 */
import type { ReactNode } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { FullScreenModal } from '../../../ui/kit/modal/FullScreenModal';
import { Modal } from '../../../ui/kit/modal/Modal';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { longText } from '../sampleTexts';

interface Props {
  /**
   * The content arrives with its button already bound to close, so a wrapper needs the second
   * argument only if its modal takes an onClose.
   */
  readonly wrap: (content: ReactNode, close: () => void) => ReactNode;
}

const { margins, popup } = dimensions;

function Story({ wrap }: Props) {
  const drawContent = (close: () => void) => (
    <View style={{ padding: margins.xLarge, maxWidth: popup.width }}>
      <ZorvanText style={{ marginBottom: margins.xLarge }}>{longText}</ZorvanText>
      <ZorvanButton text="Close" onPress={close} />
    </View>
  );
  return <Opener>{(close) => wrap(drawContent(close), close)}</Opener>;
}

export default defineStories({
  component: Story,
  args: {
    // Passes close to the modal too, unlike FullScreen, where the button in the content is the
    // only user of close.
    wrap: (content, close) => (
      <Modal visible onClose={close}>
        {content}
      </Modal>
    ),
  },
  stories: {
    Plain: {},
    FullScreen: { wrap: (content) => <FullScreenModal visible>{content}</FullScreenModal> },
    ActivityIndicator: { wrap: () => <FullscreenActivityIndicator visible /> },
  },
});
