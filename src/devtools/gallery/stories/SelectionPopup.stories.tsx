/*
 * Opens a selection popup with one section per group and one chosen text in each. Story keeps the
 * choices by section title and rebuilds the options from them on every render, so a press moves
 * the selected mark.
 */
import type { ComponentProps } from 'react';
import { useState } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { SelectionPopup } from '../../../ui/kit/modal/selection/SelectionPopup';
import type { SelectionPopupProps } from '../../../ui/kit/modal/selection/selectionProps';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';

const groups = { Audio: ['English', 'Portuguese', 'Thai'], Subtitles: ['Off', 'Hebrew'] };

function Story(props: Partial<SelectionPopupProps>) {
  const [choices, setChoices] = useState<Record<string, string>>({ Audio: 'Portuguese', Subtitles: 'Off' });
  const sections = Object.entries(groups).map(([title, texts], index) => ({
    title,
    separator: index === 0,
    options: texts.map((text) => ({
      text,
      selected: choices[title] === text,
      // Replaces the choice of this section only: pressing Thai gives Audio Thai and leaves
      // Subtitles at Off.
      onPress: () => setChoices({ ...choices, [title]: text }),
    })),
  }));
  // Story props follow the built sections, so Long and NoOptions can replace them. They come
  // before onClose, so closing stays with the Opener.
  return <Opener>{(close) => <SelectionPopup visible sections={sections} {...props} onClose={close} />}</Opener>;
}

export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: { title: 'Languages', loading: false },
  stories: {
    Default: {},
    Columns: { columnCount: 2, buttonWidth: isBigScreen ? 306 : 150, info: 'Your choice holds for this profile.' },
    Long: { sections: [...'ABCDEFGHIJ'].map((text) => ({ title: `Group ${text}`, options: [{ text }] })) },
    Loading: { loading: true },
    NoOptions: { sections: [{ title: 'There is nothing to choose.', options: [] }] },
  },
});
