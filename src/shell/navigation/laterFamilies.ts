import { appsScreens } from '../../screens/apps/appsScreens';
import { registrationScreens } from '../../screens/auth/registration/registrationScreens';
import { catalogueScreens } from '../../screens/catalogue/catalogueScreens';
import { detailsScreens } from '../../screens/details/detailsScreens';
import { guideScreens } from '../../screens/guide/guideScreens';
import { libraryPorts, libraryScreens } from '../../screens/library/libraryScreens';
import { ordersPorts, ordersScreens } from '../../screens/orders/ordersScreens';
import { playerPorts, playerScreens } from '../../screens/player/playerScreens';
import { profilesPorts, profilesScreens } from '../../screens/profiles/profilesScreens';
import { reelsScreens } from '../../screens/reels/reelsScreens';
import { searchScreens } from '../../screens/search/searchScreens';
import { settingsScreens } from '../../screens/settings/settingsScreens';
import { subscriptionsPorts, subscriptionsScreens } from '../../screens/subscriptions/subscriptionsScreens';
import { tvScreens } from '../../screens/tv/tvScreens';

/** How the screens are loaded that no start shows first: one line for each family. */
export const screenLoaders = {
  ...registrationScreens,
  ...catalogueScreens,
  ...detailsScreens,
  ...guideScreens,
  ...playerScreens,
  ...libraryScreens,
  ...profilesScreens,
  ...searchScreens,
  ...reelsScreens,
  ...appsScreens,
  ...ordersScreens,
  ...subscriptionsScreens,
  ...settingsScreens,
  ...tvScreens,
};

/** And what they do for each other. */
export const portLoaders = { ...playerPorts, ...libraryPorts, ...profilesPorts, ...ordersPorts, ...subscriptionsPorts };
