import type { Menu } from '../../../cms/Menu';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import type { STBMenuProps } from '../../../ui/frame/menu/menuScreens';
import { getSTBMenuProps } from '../../../ui/frame/menu/menuScreens';

const MOST_TEXTS = 6;
const FEWEST_TEXTS = 4;
/** What is left of the bar's width beside the logo, the profile and the clock, and what a text takes, in icons. */
const ROOM = 10.5;
const TEXT_WIDTH = 1.5;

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

export function placeMenuEntries(entries: readonly MenuEntry[]): PlacedEntries {
  const others = entries.filter((entry) => !isIcon(entry));
  const texts = others.filter((entry) => !isRight(entry));
  const icons = entries.filter(isIcon);
  let count = Math.min(texts.length, MOST_TEXTS);
  const measure = () => count * TEXT_WIDTH + (texts.length - count) + icons.length;
  while (count > FEWEST_TEXTS && measure() > ROOM) count--;
  const withoutRoom = texts.slice(count).map((entry) => ({ ...entry, position: MenuAlignment.IconArea }));
  return { texts: texts.slice(0, count), icons: [...withoutRoom, ...icons], right: others.filter(isRight) };
}
