// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { ProfileType } from '../../../model/account/profile';
import { TitleObject } from '../../../model/media/TitleObject';
import { unlockedMedia } from '../../../model/parental/UnlockedMedia';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { Profile } from '../../../services/profile/Profile';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { unlockMedia } from './unlockMedia';

/**
 * One object serves all the cases, so whatever a case unlocks has to be locked again before the
 * next one starts.
 */
const film = new TitleObject('film');
film.isAdult = true;
/**
 * Kept out here so that a case can change the answer after the question has opened, and count the
 * checks.
 */
let checkPin: ReturnType<typeof vi.fn<(pin: string) => Promise<void>>>;

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
});

beforeEach(() => {
  bindServices({ configuration: new Configuration() });
  // What has been unlocked outlives a case. Without this, the film opened by the first case would
  // need no PIN in the next, and `ask` would wait in vain for the pad.
  unlockedMedia.reset();
  bindFakeModelContext({ currentProfile: { isPCEnabled: true } });
  const main = new Profile({ id: 'main', name: 'Ann', type: ProfileType.Main });
  // Any PIN but 1234 is refused with `IncorrectPin`, which tells a wrong PIN from a check that
  // could not be made.
  checkPin = vi.fn(async (pin) => {
    if (pin !== '1234') throw new MWError(MWErrorType.IncorrectPin);
  });
  main.checkPin = checkPin;
  const customer = serviceWith({ currentProfile: main, mainProfile: main, profiles: [main] });
  Object.assign(mw, { customer });
  renderWithModals(<DialogHost />);
});

/**
 * Returns as soon as the pad is on screen, while the answer is still pending.
 */
async function ask(signal?: AbortSignal): Promise<Promise<boolean>[]> {
  const answer = unlockMedia(film, signal);
  await screen.findByTestId('modal_pinpad');
  // In a list, or awaiting this function would await the answer too.
  return [answer];
}

/**
 * Presses nothing after the last digit: the pad has to send the PIN by itself.
 */
async function enter(pin: string): Promise<void> {
  await screen.findByTestId('pin_dots_0');
  await act(async () => {
    for (const digit of pin) fireEvent.click(screen.getByTestId(`button_${digit}`));
  });
}

it('opens a film with the PIN alone, and asks for it once', async () => {
  const [answer] = await ask();
  await enter('4321');
  await screen.findByText(/wrong/);
  expect(film.isBlocked()).toBe(true);
  await enter('1234');
  // The elements are evaluated from left to right, so the film is looked at only after the answer.
  // The last call must resolve with no PIN entered; if it asked again, it would stay pending and
  // the case would time out.
  expect([await answer, film.isBlocked(), await unlockMedia(film)]).toEqual([true, false, true]);
});

it.each([
  ['the back office is out of reach', () => checkPin.mockRejectedValue(new MWError(MWErrorType.NetworkNoConnection))],
  ['another viewer has taken over', () => void Object.assign(mw.customer, { currentProfile: null })],
])('stays closed when %s at the moment of the check', async (_, cause) => {
  const [answer] = await ask();
  // Comes between the opening of the question and the PIN, so that the right PIN, 1234, meets
  // changed circumstances.
  cause();
  await enter('1234');
  expect(checkPin).toHaveBeenCalledOnce();
  // The pad may stay for another try, and the answer is then pending until somebody turns back.
  if (screen.queryByTestId('modal_pinpad')) fireEvent.click(screen.getByTestId('button_cancel'));
  expect([await answer, film.isBlocked()]).toEqual([false, true]);
});

it.each([
  ['turns back', () => fireEvent.click(screen.getByTestId('button_cancel'))],
  ['is asked something else', () => act(async () => void askInDialog(() => null))],
])('stays closed when the viewer %s', async (_, leave) => {
  const [answer] = await ask();
  await leave();
  expect([await answer, film.isBlocked()]).toEqual([false, true]);
});

it('takes the question back when it is pointless', async () => {
  const whileShown = new AbortController();
  const [answer] = await ask(whileShown.signal);
  // Inside `act`, so that the pad has had its chance to go before the tree is searched for it.
  await act(async () => whileShown.abort());
  expect([await answer, film.isBlocked(), screen.queryByTestId('modal_pinpad')]).toEqual([false, true, null]);
});
