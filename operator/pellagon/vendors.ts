import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Programme } from '../catalogue/assets';
import { VENDOR } from '../catalogue/folders';

/** It has the shows. The folders of the first vendor list them too. */
const SECOND_VENDOR = 'archive';

export const VENDORS = [VENDOR, SECOND_VENDOR];

export function vendorOf({ type }: Programme): string {
  return type === Vrx8AssetType.Show ? SECOND_VENDOR : VENDOR;
}
