/*
 * Shows the tab selector where two backgrounds meet. The overlap is half the selector's height, so
 * that it lies across the border between top and bottom.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { IconType } from '../../../ui/kit/icon/IconType';
import { DoubleBackground } from '../../../ui/kit/selectors/tabs/DoubleBackground';
import { defaultTabSelectorHeight, ZorvanTabSelector } from '../../../ui/kit/selectors/tabs/ZorvanTabSelector';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

/**
 * The last tab has no icon, so the Icons story also shows how the selector treats such a tab. Each
 * tab logs under a name of its own, which tells the presses apart.
 */
const items = [
  { label: 'Recorded', icon: IconType.Check, onPress: action('onRecorded') },
  { label: 'Scheduled', icon: IconType.Calendar, onPress: action('onScheduled') },
  { label: 'Downloads', onPress: action('onDownloads') },
];

function Story({ onlyDisplayIcons }: { readonly onlyDisplayIcons: boolean }) {
  return (
    <DoubleBackground
      overlap={defaultTabSelectorHeight / 2}
      topStyle={{ height: 2 * dimensions.screen.header.height }}
      bottomStyle={{ paddingHorizontal: dimensions.margins.xxLarge }}
      bottomChild={<ZorvanTabSelector items={items} onlyDisplayIcons={onlyDisplayIcons} />}
    />
  );
}

export default defineStories({
  component: Story,
  args: { onlyDisplayIcons: false },
  stories: { Labels: {}, Icons: { onlyDisplayIcons: true } },
});
