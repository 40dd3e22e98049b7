import type { Translation } from '../textKeys';
import { common } from './he/common';

export const texts: Translation = {
  common,
};
