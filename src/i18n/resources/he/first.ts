import type { FirstTexts } from '../../textKeys';
import { media, swimlane } from './browse';
import { cms, recommendations } from './cms';
import { common } from './common';
import { credentials, resetPassword } from './credentials';
import { externalLogin } from './externalLogin';
import { home } from './home';
import { newMediaDetails } from './promotions';
import { shell } from './shell';
import { calendar, time } from './time';

export const texts: FirstTexts = {
  calendar,
  cms,
  common,
  credentials,
  externalLogin,
  home,
  media,
  newMediaDetails,
  recommendations,
  resetPassword,
  swimlane,
  time,
  ...shell,
};
