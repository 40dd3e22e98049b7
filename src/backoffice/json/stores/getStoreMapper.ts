/*
 * Chooses the mapper by two platform flags: Apple is tested first, and whatever is neither Apple
 * nor Fire TV gets Google's.
 */
import { isAmazonFireTV, isApple } from '../../../platform/flags';
import { amazonMapper } from './amazonMapper';
import { appleMapper } from './appleMapper';
import { googleMapper } from './googleMapper';
import type { StoreMapper } from './StoreMapper';

/** For the store of this device. */
export function getStoreMapper(): StoreMapper {
  if (isApple) return appleMapper;
  return isAmazonFireTV ? amazonMapper : googleMapper;
}
