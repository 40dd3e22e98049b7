import { appsScreens } from '../../screens/apps/appsScreens';
import { registrationScreens } from '../../screens/auth/registration/registrationScreens';
import { signInScreens } from '../../screens/auth/signInScreens';
import { catalogueScreens } from '../../screens/catalogue/catalogueScreens';
import { detailsScreens } from '../../screens/details/detailsScreens';
import { guideScreens } from '../../screens/guide/guideScreens';
import { homeScreens } from '../../screens/home/homeScreens';
import { libraryPorts, libraryScreens } from '../../screens/library/libraryScreens';
import { playerPorts, playerScreens } from '../../screens/player/playerScreens';
import { profilesPorts, profilesScreens } from '../../screens/profiles/profilesScreens';
import { reelsScreens } from '../../screens/reels/reelsScreens';
import { searchScreens } from '../../screens/search/searchScreens';
import { settingsScreens } from '../../screens/settings/settingsScreens';
import { tvScreens } from '../../screens/tv/tvScreens';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';
import { shellScreens } from '../shellScreens';

/** One line for each family of screens. */
export const screenFamilies: readonly ScreenTable[] = [
  signInScreens,
  registrationScreens,
  homeScreens,
  catalogueScreens,
  detailsScreens,
  guideScreens,
  playerScreens,
  libraryScreens,
  profilesScreens,
  searchScreens,
  reelsScreens,
  appsScreens,
  settingsScreens,
  tvScreens,
  shellScreens,
];

/** And what they do for each other. */
export const portFamilies: PortLoaders = { ...playerPorts, ...libraryPorts, ...profilesPorts };
