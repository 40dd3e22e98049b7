import type { Translation } from '../textKeys';
import { cms } from './he/cms';
import { common } from './he/common';

export const texts: Translation = {
  cms,
  common,
};
