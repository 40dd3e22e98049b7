import type { StoryGroup } from './defineStories';

const files = import.meta.glob<StoryGroup>('./stories/*.stories.tsx', { import: 'default' });

const loaders = new Map(
  Object.entries(files).map(([path, load]) => [path.replace(/^.*\/|\.stories\.tsx$/g, ''), load]),
);

/** The components that most screens are made of. All other groups follow by the alphabet. */
const FIRST_GROUPS = [
  'Checkbox',
  'Icon',
  'FocusableTextInput',
  'ListsTest',
  'CtaTile',
  'MediaTile',
  'ZorvanButton',
  'Tag and TagHybrid',
  'ZorvanText',
  'PlayerProgressBar',
  'Popup',
  'QuotaBar',
  'Toast',
  'Toggle',
];

export const groupNames = [...new Set([...FIRST_GROUPS, ...[...loaders.keys()].sort()])];

/** One file at a time, so that a broken one takes no other with it. */
export async function loadGroup(name: string): Promise<StoryGroup> {
  const load = loaders.get(name);
  if (!load) throw new Error(`There is no file stories/${name}.stories.tsx`);
  return load();
}
