import { account } from './account';
import { advertising } from './advertising';
import { catalog } from './catalog';
import { commerce } from './commerce';
import { device } from './device';
import { guide } from './guide';
import { pages } from './pages';
import { parental } from './parental';
import { playback } from './playback';
import { profiles } from './profiles';
import { recordings } from './recordings';
import { reporting } from './reporting';
import type { SettingTable } from './setting';
import { signIn } from './signIn';
import { unread } from './unread';

const tables = [
  account,
  advertising,
  catalog,
  commerce,
  device,
  guide,
  pages,
  parental,
  playback,
  profiles,
  recordings,
  reporting,
  signIn,
  unread,
] as const;

type Intersection<Union> = (Union extends unknown ? (each: Union) => void : never) extends (all: infer All) => void
  ? All
  : never;

export type AllSettings = Intersection<(typeof tables)[number]>;

export const settingTables: readonly SettingTable[] = tables;
