import type { ComponentType } from 'react';

export type Args = Readonly<Record<string, unknown>>;

export interface StoryGroup<Props = Args> {
  readonly component: ComponentType<Props>;
  /** What every story starts from. */
  readonly args: Props;
  /** By name, each with the arguments that it changes. */
  readonly stories: Readonly<Record<string, Partial<Props>>>;
  /** The values that an argument's control steps through. A yes-or-no argument has its control without this. */
  readonly controls?: { readonly [Name in keyof Props]?: readonly Props[Name][] };
}

/** The default export of a story file. */
export function defineStories<Props extends object>(group: StoryGroup<Props>): StoryGroup<Props> {
  return group;
}
