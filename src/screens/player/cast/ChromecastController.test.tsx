// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { TitleObject } from '../../../model/media/TitleObject';
import type { CastLimitations } from '../../../platform/cast';
import { FakeCast } from '../../../platform/fake/FakeCast';
import { platformServices } from '../../../platform/platformServices';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { renderWithModals } from '../../../testing/modalStage';
import { playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { act, advance, fireEvent, screen } from '../../../testing/render';
import { CastConnection } from './CastConnection';
import { castInstead } from './castLink';

const { authorizeAdult } = vi.hoisted(() => ({ authorizeAdult: vi.fn(async () => false) }));
vi.mock('../../profiles/parental/authorizeAdult', () => ({ authorizeAdult }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A film plays on the receiver. */
async function setUp(limitations: CastLimitations, areLockedHidden = false) {
  setUpOnDemand();
  bindFakeAdapters(
    { isFeatureSupported: (feature) => areLockedHidden && feature === BODependantFeatures.LockedItemsHidden },
    { getBoUrl: async () => '', getToken: async () => '', getCountryCode: () => '', getIdentity: () => ({}) as never },
  );
  const sender = new FakeCast(limitations);
  Object.assign(platformServices, { cast: sender });
  renderWithModals(<CastConnection hasRoom onChange={() => {}} />);
  await advance();
  await act(() => sender.connectDevice('kitchen'));
  castInstead(playable(new TitleObject('film', 'The Ferry'), { duration: 600 }), 60);
  await advance(3000);
  await act(() => vi.dynamicImportSettled());
  const press = async (testId: string) => {
    fireEvent.click(screen.getByTestId(testId));
    await act(() => vi.dynamicImportSettled());
    await advance(100);
  };
  const buttons = () => screen.queryAllByTestId(/^button_cast_/).map(({ dataset }) => dataset.testid);
  return { sender, press, buttons };
}

it.each([
  { limitations: {}, shown: ['button_cast_stop'] },
  { limitations: { allowPause: true }, shown: ['button_cast_play_pause'] },
  { limitations: { allowSkipBackward: true }, shown: ['button_cast_back'] },
])('offers on the folded remote control what the receiver allows: $limitations', async ({ limitations, shown }) => {
  expect((await setUp(limitations)).buttons()).toEqual(shown);
});

it('restarts a film from wherever it is, and follows the receiver', async () => {
  const { sender, press } = await setUp({ allowPause: true, allowRestart: true, allowSkipBackward: true });
  const seek = vi.spyOn(sender, 'seek');
  await press('chromecast_toggle');
  const place = { position: 90, beginPosition: 0, endPosition: 600, duration: 600, contentType: 'VOD' };
  act(() => sender.events.notify('MediaPlaybackPosition', place));
  expect(screen.getByTestId('player_progress_bar').getAttribute('aria-valuenow')).toBe('90');
  await press('button_cast_restart');
  expect(seek).toHaveBeenCalledWith(-90);
});

it('asks for the PIN before more than the title of a locked film is shown', async () => {
  const { sender, press } = await setUp({ allowPause: true });
  act(() => sender.events.notify('MediaPlaybackBlocked', { blocked: true }));
  await press('chromecast_toggle');
  expect(screen.queryByTestId('player_progress_bar')).toBeNull();
  expect(screen.queryByTestId('popup_message_1')).not.toBeNull();

  // To this device, nothing about the film is locked.
  const unblock = vi.spyOn(sender, 'unblockPC');
  await press('button_ok');
  expect(unblock).not.toHaveBeenCalled();
  authorizeAdult.mockResolvedValueOnce(true);
  await press('chromecast_toggle');
  await press('button_ok');
  expect(unblock).toHaveBeenCalledOnce();
});

it.each([
  { areLockedHidden: true, shown: 'common.blocked' },
  { areLockedHidden: false, shown: 'The Ferry' },
])('names what the receiver keeps locked as the guide does: $shown', async ({ areLockedHidden, shown }) => {
  const { sender } = await setUp({}, areLockedHidden);
  const getTitle = () => screen.getByTestId('chromecast_title').textContent;
  expect(getTitle()).toBe('The Ferry');
  act(() => sender.events.notify('MediaPlaybackBlocked', { blocked: true }));
  expect(getTitle()).toBe(shown);
});
