import type { Translation } from '../textKeys';
import { media, swimlane } from './he/browse';
import { cms, recommendations } from './he/cms';
import { mediaDetails, payments, subscription } from './he/commerce';
import { common } from './he/common';
import { credentials } from './he/credentials';
import { externalLogin } from './he/externalLogin';
import { home } from './he/home';
import { playback } from './he/playback';
import { recordings } from './he/recordings';
import { filter, sorting } from './he/selectors';
import { settings } from './he/settings';
import { shell } from './he/shell';
import { calendar, time } from './he/time';

export const texts: Translation = {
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
