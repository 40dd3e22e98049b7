import type { Translation } from '../textKeys';
import { chromecast } from './he/chromecast';
import { payments, subscription } from './he/commerce';
import { deepLinking, laterDetails, mediaDetails } from './he/details';
import { download } from './he/download';
import { eas } from './he/eas';
import { emptyFavoritesChannelsPopup, epg } from './he/epg';
import { texts as first } from './he/first';
import { durationFormat, inactivityPopup } from './he/inactivity';
import { laterCommon } from './he/laterCommon';
import { appsGames, launcher } from './he/launcher';
import { catalogue, vod, watchList } from './he/lists';
import { logSharing } from './he/logSharing';
import { playback } from './he/playback';
import { profileWizard } from './he/profileWizard';
import { preview } from './he/promotions';
import { purchase } from './he/purchase';
import { recordings } from './he/recordings';
import { reels } from './he/reels';
import { registration } from './he/registration';
import { laterResetPassword } from './he/resetPassword';
import { search } from './he/search';
import { filter, sorting } from './he/selectors';
import { settings } from './he/settings';
import { diagnosticTools } from './he/settings/developer';
import { deviceRefusals } from './he/settings/devices';
import { appStoreBanner, laterCredentials } from './he/signIn';
import { sportEvent } from './he/sportEvent';
import { tags } from './he/tags';
import { unlock } from './he/unlock';
import { upsell } from './he/upsell';
import { voucherRedemption } from './he/vouchers';

export const texts: Translation = {
  ...first,
  common: { ...first.common, ...laterCommon },
  credentials: { ...first.credentials, ...laterCredentials },
  newMediaDetails: { ...first.newMediaDetails, ...laterDetails },
  appStoreBanner,
  appsGames,
  catalogue,
  chromecast,
  deepLinking,
  download,
  durationFormat,
  eas,
  emptyFavoritesChannelsPopup,
  epg,
  filter,
  inactivityPopup,
  launcher,
  logSharing,
  mediaDetails,
  payments,
  preview,
  profileWizard,
  purchase,
  recordings,
  reels,
  registration,
  resetPassword: { ...first.resetPassword, ...laterResetPassword },
  search,
  settings,
  sorting,
  sportEvent,
  subscription,
  tags,
  unlock,
  upsell,
  vod,
  voucherRedemption,
  watchList,
  ...deviceRefusals,
  ...diagnosticTools,
  ...playback,
};
