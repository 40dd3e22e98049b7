import { expect, it } from 'vitest';
import { VENDOR } from '../../operator/catalogue/folders';
import { middlewareAtOperator } from '../../operator/testing/middlewareAtOperator';
import { mw } from '../core/mw';
import { unlockedMedia } from '../model/parental/UnlockedMedia';
import { ChannelListType } from '../services/profile/channelList';

/** What an operator may say, or leave out, without meaning any harm. */
const SETTINGS = {
  EPG: { EPGChannelsFilteringEnabled: false },
  ParentalControl: { RearmDelay: 0 },
  Playback: { EnabledChannelLocationsForAllApps: true },
  Subscriptions: { EnabledCheckSubscriptionState: true },
};

it.each([
  { backOffice: 'Vrx8', method: 'stripe', BOType: 'Vrx8' },
  { backOffice: 'Vrx7', method: 'billing', BOType: '' },
  { backOffice: 'Pellagon', method: 'billing', BOType: 'Pellagon' },
] as const)('one can start and watch with $backOffice and unusual settings', async ({ backOffice, method, BOType }) => {
  const settings = { ...SETTINGS, Environment: { BOType } };
  await middlewareAtOperator({ backOffice, paymentMethods: [method] }, 'demo', settings);
  expect(mw.isInitialized).toBe(true);

  const all = await mw.catalog.getChannels();
  expect(all.length).toBeGreaterThan(0);
  await mw.customer.getCurrentProfile().setCurrentChannelList({ type: ChannelListType.Genres, genre: 'Given up' });
  expect(await mw.catalog.getChannels()).toEqual(all);

  const film = await mw.catalog.getTitleById('film-above-rating-limit', { vendor: VENDOR });
  expect(unlockedMedia.isBlocked(film)).toBe(true);
  unlockedMedia.unlock(film);
  expect(unlockedMedia.isBlocked(film)).toBe(false);
});
