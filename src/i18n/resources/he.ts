import type { Translation } from '../textKeys';
import { media, swimlane } from './he/browse';
import { cms } from './he/cms';
import { common } from './he/common';
import { credentials } from './he/credentials';
import { externalLogin } from './he/externalLogin';
import { home } from './he/home';
import { playback } from './he/playback';
import { shell } from './he/shell';

export const texts: Translation = {
  cms,
  common,
  credentials,
  externalLogin,
  home,
  media,
  swimlane,
  ...playback,
  ...shell,
};
