// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import { bindFakePlatform, FakeLifecycle } from '../../platform/fake/fakePlatform';
import { scriptedSystem } from '../../platform/fake/scriptedSystem';
import type { NativeApplication } from '../../platform/nativeSystem';
import { zorvanAppState } from '../../platform/zorvanAppState';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { System } from '../../services/system/System';
import { speakEnglish } from '../../testing/modalStage';
import { act, render, screen, waitFor } from '../../testing/render';
import { focusManager } from '../../ui/kit/focus/FocusManager';
import { FocusLayerManager } from '../../ui/kit/focus/FocusParent';
import { Direction } from '../../ui/kit/input/nativeActions';
import { AppsGamesScreen } from './AppsGamesScreen';

/**
 * Has an icon and no banner, so its row shows labels below the pictures.
 */
const applicationOf = (label: string, isGame = false): NativeApplication => ({
  packageName: label,
  label,
  isGame,
  icon: 'AA==',
});

it('lists what is installed, anew at each return: what the viewer comes from is first, and has the focus', async () => {
  // The fake system returns this very array, so what is pushed later counts as newly installed at
  // the next request.
  const installed = ['News', 'Weather', 'Radio'].map((label) => applicationOf(label));
  const lifecycle = new FakeLifecycle();
  const system = scriptedSystem({
    getNativeApplications: async () => installed,
    // Opening another application sends this one to the background, as on a device. The test can
    // then bring it back.
    openNativeApplication: async () => lifecycle.setState('background'),
  });
  bindFakePlatform({ lifecycle, system });
  boProxy.reportersBuilder = new ReportersBuilder();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  await speakEnglish();
  await loadAllTexts();
  const shell = { nativeActionEmitter: { setNativeActionsBlocked() {} }, navigationRouteMap: new Map() };
  Object.assign(mw, { system: new System(shell), configuration: {} });
  render(<AppsGamesScreen />, { wrapper: FocusLayerManager });
  const expectTiles = (...names: string[]) =>
    waitFor(() =>
      expect(screen.getAllByTestId(/^tile_/).map((tile) => tile.ariaLabel ?? tile.textContent)).toEqual(names),
    );
  await expectTiles('News', 'Weather', 'Radio');
  expect(screen.getByText('Radio')).toBeTruthy();

  // The focus starts on News, so one step to the right and a press open Weather.
  act(() => {
    focusManager.move(Direction.Right, false);
    focusManager.press();
  });
  // The screen has to leave the active state before it returns, or nothing would be asked for
  // anew.
  await waitFor(() => expect(lifecycle.getState()).toBe('background'));
  installed.push(applicationOf('Harbour', true));
  await act(async () => lifecycle.setState('active'));
  // The fake still lists Weather second, and the screen merely splits the list by kind, so the new
  // order comes from the system service between them. Harbour is a game and stands in the row
  // below, hence last.
  await expectTiles('Weather', 'News', 'Radio', 'Harbour');
  // The focus has followed Weather from the second place to the first.
  expect(screen.getByTestId('tile_weather').dataset.focused).toBe('true');
});
