// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { HOUR_MS } from '../../../core/time';
import { loadAllTexts } from '../../../i18n/translationLoader';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { TitleObject } from '../../../model/media/TitleObject';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCPolicyBase } from '../../../model/parental/PCPolicyBase';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PCType } from '../../../model/parental/ratings';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { channelOf, hourOf, NOON_MS, setCatalogStage } from '../../../testing/catalogStage';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { advance, fireEvent, screen } from '../../../testing/render';
import { registerPorts } from '../../../ui/frame/ports';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { EpgMenuPopup } from './EpgMenuPopup';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

const SYNOPSIS = 'Two sisters inherit a ferry.';

async function openMenu(fields: Partial<EventObject> = {}, channel: Partial<ChannelObject> = {}) {
  const { catalog } = setCatalogStage(
    { getChannels: async () => [channelOf('news', channel)], isFeatureSupported: () => false },
    { isNPVRPossible: true, favoriteChannelsSupported: true, keepStatesOfRecordings: false },
  );
  Object.assign(mw, { pvr: new EventEmitter() });
  await catalog.getAllChannels();
  const metadata = Object.assign(new BaseMetadata(), { shortSynopsis: SYNOPSIS });
  const title = new TitleObject('ferry', 'The Ferry', TitleType.VOD, metadata);
  const customProperties = { isNetworkRecordingAllowed: true };
  const event = hourOf('The Ferry', { title, customProperties, isBlocked: () => false, ...fields }, NOON_MS + HOUR_MS);
  renderWithModals(<EpgMenuPopup event={event} onClose={() => {}} />);
  await advance();
  return event;
}

it('of a locked programme the menu tells no more than its title', async () => {
  await openMenu({ isBlocked: () => true });
  expect(screen.getByTestId('short_details').textContent).toBe('The Ferry');
  expect(screen.queryByText(/13:00/)).toBeNull();
});

it('a channel that is for sale keeps the synopsis that would sell it', async () => {
  await openMenu({}, { isSubscribed: false });
  expect(screen.getByText(/not part of your subscription/)).toBeTruthy();
  expect(screen.getByText(SYNOPSIS)).toBeTruthy();
});

it('a recording begins at once, and the menu says so under the same button', async () => {
  const event = await openMenu();
  const recordAtOnce = vi.fn(async () => false);
  registerPorts({ recordAtOnce: async () => recordAtOnce });
  const button = screen.getByTestId('button_record');
  fireEvent.click(button);
  await advance();
  expect(screen.queryByText(/will be recorded/i)).toBeNull();

  recordAtOnce.mockImplementation(async () => {
    event.isRecorded = true;
    return true;
  });
  fireEvent.click(button);
  await advance();
  expect(screen.getByText(/will be recorded/i)).toBeTruthy();
  expect(screen.getByTestId('button_record')).toBe(button);
});

it.each(['addToWatchList', 'addToFavorites'])('%s leads a guest to the sign-in', async (action) => {
  const signIn = vi.fn(async () => {});
  registerPorts({ signIn: async () => signIn });
  await openMenu({ isAllowedOnWatchList: () => true });
  Object.assign(mw.customer, { isAnonymous: true });
  renderWithModals(<DialogHost />);
  fireEvent.click(screen.getByTestId(`button_${action}`));
  await advance();
  expect(screen.getByText('Sign in or create an account first.')).toBeTruthy();
  fireEvent.click(screen.getByTestId('button_ok'));
  await advance();
  expect(signIn).toHaveBeenCalledOnce();
});

it.each([
  { outcome: 'was', addFavoriteChannel: async () => {}, says: /added to your favourites/i },
  {
    outcome: 'could not be',
    addFavoriteChannel: () => Promise.reject(new Error('Outage')),
    says: /couldn’t be changed/,
  },
])('says that a channel $outcome made a favourite', async ({ addFavoriteChannel, says }) => {
  await openMenu();
  const profile = { addFavoriteChannel };
  Object.assign(mw.customer, { getCurrentProfile: () => profile });
  renderWithModals(<DialogHost />);
  fireEvent.click(screen.getByTestId('button_addToFavorites'));
  await advance();
  expect(screen.getByRole('status').textContent).toMatch(says);
});

it('the badge of a rating authority stands in place of the box, where its system wants it', async () => {
  const ratingDisplayProperties = { extendedDisplayEnabled: true };
  const configuration = new PCRatingConfiguration({ authority: 'DJCTQ', ratingDisplayProperties });
  const rules: Partial<PCPolicyBase> = { type: PCType.RatingsBased, findRatingConfiguration: () => configuration };
  const policy = Object.assign(new EventEmitter(), rules) as PCPolicyBase;
  const getPolicy = vi.spyOn(PCPolicy, 'getInstance').mockReturnValue(policy);
  await openMenu({ pcRatings: [{ authority: 'DJCTQ', value: '14', minimumAge: 14, advisories: [] }] });
  expect(screen.getByTestId('rating_icon').textContent).toBe('14');
  getPolicy.mockRestore();
});
