import { chromecast } from './en/chromecast';
import { payments, subscription } from './en/commerce';
import { deepLinking, laterDetails, mediaDetails } from './en/details';
import { download } from './en/download';
import { eas } from './en/eas';
import { emptyFavoritesChannelsPopup, epg } from './en/epg';
import { texts as first } from './en/first';
import { durationFormat, inactivityPopup } from './en/inactivity';
import { laterCommon } from './en/laterCommon';
import { appsGames, launcher } from './en/launcher';
import { catalogue, vod, watchList } from './en/lists';
import { logSharing } from './en/logSharing';
import { playback } from './en/playback';
import { profileWizard } from './en/profileWizard';
import { preview } from './en/promotions';
import { purchase } from './en/purchase';
import { recordings } from './en/recordings';
import { reels } from './en/reels';
import { registration } from './en/registration';
import { laterResetPassword } from './en/resetPassword';
import { search } from './en/search';
import { filter, sorting } from './en/selectors';
import { settings } from './en/settings';
import { diagnosticTools } from './en/settings/developer';
import { deviceRefusals } from './en/settings/devices';
import { appStoreBanner, laterCredentials } from './en/signIn';
import { sportEvent } from './en/sportEvent';
import { tags } from './en/tags';
import { unlock } from './en/unlock';
import { upsell } from './en/upsell';
import { voucherRedemption } from './en/vouchers';

/** English defines the keys: a family added here does not compile until every other language has it too. */
export const texts = {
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
