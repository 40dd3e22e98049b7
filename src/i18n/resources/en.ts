import { media, swimlane } from './en/browse';
import { cms, recommendations } from './en/cms';
import { mediaDetails, payments, subscription } from './en/commerce';
import { common } from './en/common';
import { credentials } from './en/credentials';
import { externalLogin } from './en/externalLogin';
import { home } from './en/home';
import { playback } from './en/playback';
import { recordings } from './en/recordings';
import { filter, sorting } from './en/selectors';
import { settings } from './en/settings';
import { shell } from './en/shell';
import { calendar, time } from './en/time';

/** English defines the keys: a family added here does not compile until every other language has it too. */
export const texts = {
  calendar,
  cms,
  common,
  credentials,
  externalLogin,
  filter,
  home,
  media,
  mediaDetails,
  payments,
  recommendations,
  recordings,
  settings,
  sorting,
  subscription,
  swimlane,
  time,
  ...playback,
  ...shell,
};
