import { Menu } from '../../../cms/Menu';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { PellagonAdapter } from '../PellagonAdapter';

/** Without what leads to a vendor to whom the viewer has no right. */
export function hideForeignVendors({ entitlements }: PellagonAdapter, menu: Menu): Menu {
  const isForeign = ({ filter }: Menu) => filter?.vendor !== undefined && !entitlements.hasVendor(filter.vendor);
  if (isForeign(menu)) {
    throw new MWError(MWErrorType.HttpUnauthorized, `No entitlement for the menu with vendor "${menu.filter?.vendor}"`);
  }
  return new Menu({ ...menu, items: menu.items.filter((item) => !isForeign(item)) });
}
