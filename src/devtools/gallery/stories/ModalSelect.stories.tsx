/*
 * Shows a season picker whose choice is kept by the story. Story holds the value, and Opener
 * supplies the function that closes the modal.
 */
import type { ComponentProps } from 'react';
import { useState } from 'react';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import type { ModalSelectProps } from '../../../ui/kit/modal/selection/modalSelectProps';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';

/**
 * Keys run from 0 to 9 and values from 1 to 10, so key 1 has value 2 and the label "Season 2".
 */
const options = Array.from({ length: 10 }, (_, key) => ({ key, value: key + 1, label: `Season ${key + 1}` }));

function Story(props: ModalSelectProps<number>) {
  // Kept outside Opener's render function, so the choice belongs to Story and not to the modal. It
  // starts at "Season 2".
  const [value, setValue] = useState(2);
  return <Opener>{(close) => <ModalSelect {...props} value={value} onChange={setValue} onClose={close} />}</Opener>;
}

export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: { title: 'Choose a season', options, selectedOptionIcon: IconType.Check, swipeable: true, loading: false },
  stories: {
    Default: {},
    Fixed: { swipeable: false },
    Fullscreen: { fullscreen: true },
    Loading: { loading: true },
  },
});
