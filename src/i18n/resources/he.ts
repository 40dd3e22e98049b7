import type { Translation } from '../textKeys';
import { cms } from './he/cms';
import { common } from './he/common';
import { credentials } from './he/credentials';
import { playback } from './he/playback';
import { shell } from './he/shell';

export const texts: Translation = {
  cms,
  common,
  credentials,
  ...playback,
  ...shell,
};
