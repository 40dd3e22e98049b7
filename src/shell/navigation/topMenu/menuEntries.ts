import type { Menu } from '../../../cms/Menu';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import type { STBMenuProps } from '../../../ui/frame/menu/menuScreens';
import { getSTBMenuProps } from '../../../ui/frame/menu/menuScreens';

export const MOST_TEXTS = 6;

export interface MenuEntry extends STBMenuProps {
  /** Of the entry's tab. */
  readonly name: string;
}

/** By their places in the bar, from its start to its end. */
export interface PlacedEntries {
  readonly texts: readonly MenuEntry[];
  readonly icons: readonly MenuEntry[];
  /** The profile, or the way to sign in. */
  readonly right: readonly MenuEntry[];
}

export function getMenuEntries(items: readonly Menu[]): readonly MenuEntry[] {
  return [...getSTBMenuProps(items)]
    .map(([name, props]) => ({ name, ...props }))
    .filter(({ position }) => position !== MenuAlignment.Hidden);
}

const isIcon = ({ position }: MenuEntry) => position === MenuAlignment.IconArea || position === MenuAlignment.Bottom;
const isRight = ({ type }: MenuEntry) => type === MenuType.Profile || type === MenuType.Login;

/** The texts beyond `mostTexts` become icons. */
export function placeMenuEntries(entries: readonly MenuEntry[], mostTexts = MOST_TEXTS): PlacedEntries {
  const others = entries.filter((entry) => !isIcon(entry));
  const texts = others.filter((entry) => !isRight(entry));
  const withoutRoom = texts.slice(mostTexts).map((entry) => ({ ...entry, position: MenuAlignment.IconArea }));
  return {
    texts: texts.slice(0, mostTexts),
    icons: [...withoutRoom, ...entries.filter(isIcon)],
    right: others.filter(isRight),
  };
}
