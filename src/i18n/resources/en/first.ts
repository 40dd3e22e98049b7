import { media, swimlane } from './browse';
import { cms, recommendations } from './cms';
import { common } from './common';
import { credentials, resetPassword } from './credentials';
import { externalLogin } from './externalLogin';
import { home } from './home';
import { newMediaDetails } from './promotions';
import { shell } from './shell';
import { calendar, time } from './time';

/**
 * The families that a start loads: those of the sign-in and the home screen, and of what may interrupt them. All others
 * follow in the first pause.
 */
export const texts = {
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
