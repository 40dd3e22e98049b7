/*
 * Shows a titled section of list entries: with and without an icon, selected, too long for a line,
 * and one that brings its own element. `entry` fills in the common parts.
 */
import { size } from '../../../ui/foundation/scales';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { ListViewItem } from '../../../ui/kit/lists/ListView';
import { ListViewSection } from '../../../ui/kit/lists/ListView';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { SampleTile } from '../SampleTile';

/**
 * The label is also the id, so labels must differ within a list. `more` comes last and can replace
 * any default, even the press handler.
 */
const entry = (label: string, more?: Partial<ListViewItem>): ListViewItem => ({
  id: label,
  label,
  rightIcon: IconType.ArrowRight,
  onPress: action(label),
  ...more,
});

const items = [
  entry('Search', { leftIcon: IconType.Search }),
  entry('Settings', { leftIcon: IconType.SettingsSidebar, selected: true }),
  entry('No icon'),
  entry('A label that is much too long for one line of this list', { leftIcon: IconType.Search }),
  { id: 'own', component: <SampleTile name="own element" /> },
];

export default defineStories({
  component: ListViewSection,
  args: { title: 'Library', items, containerStyle: { maxWidth: size(560, 480), marginTop: size(54, 24) } },
  stories: { Section: {}, Untitled: { title: '' } },
});
