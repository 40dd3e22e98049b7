import type { StoryGroup } from './defineStories';

const files = import.meta.glob<StoryGroup>('./stories/*.stories.tsx', { import: 'default' });

const loaders = new Map(
  Object.entries(files).map(([path, load]) => [path.replace(/^.*\/|\.stories\.tsx$/g, ''), load]),
);

export const groupNames = [...loaders.keys()].sort();

/** One file at a time, so that a broken one takes no other with it. */
export async function loadGroup(name: string): Promise<StoryGroup> {
  const load = loaders.get(name);
  if (!load) throw new Error(`There is no file stories/${name}.stories.tsx`);
  return load();
}
