import { orders } from './orders';
import { account, accountErrors } from './settings/account';
import { developer } from './settings/developer';
import { device } from './settings/device';
import { devices } from './settings/devices';
import { menu } from './settings/menu';
import { parental } from './settings/parental';
import { profile, profileErrors } from './settings/profile';

export const settings = {
  ...menu,
  ...orders,
  ...profile,
  ...parental,
  ...account,
  ...devices,
  ...device,
  ...developer,
  errors: { ...profileErrors, ...accountErrors },
};
