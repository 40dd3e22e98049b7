// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { isPageTurned, locateInPage } from '../../../ui/foundation/pageTurn';
import { getScreenInfo } from '../../../ui/foundation/screenInfo';
import { FullScreenControl } from './FullScreenControl';

let element: Element | null;

function show(next: Element | null): Promise<void> {
  element = next;
  document.dispatchEvent(new Event('fullscreenchange'));
  return Promise.resolve();
}

beforeEach(() => {
  element = null;
  Object.defineProperty(document, 'fullscreenElement', { configurable: true, get: () => element });
  document.exitFullscreen = () => show(null);
  document.body.requestFullscreen = () => show(document.body);
});

it('follows the browser, and leaves with the last screen that wants it', () => {
  const control = new FullScreenControl(true);
  control.enterFullScreenMode();
  expect(element).toBe(null);

  const leavePlayer = control.enable();
  control.toggleFullScreenMode();
  expect(control.getState()).toEqual({ enabled: true, fullScreenModeActive: true });
  // By the browser's own means.
  void show(null);
  expect(control.getState().fullScreenModeActive).toBe(false);

  control.toggleFullScreenMode();
  const leaveTelevision = control.enable();
  leavePlayer();
  leavePlayer();
  expect(element).toBe(document.body);
  leaveTelevision();
  expect(element).toBe(null);
  expect(control.getState()).toEqual({ enabled: false, fullScreenModeActive: false });
});

it('leaves a mode that comes only after the screen which wanted it has gone', async () => {
  let enter = () => {};
  document.body.requestFullscreen = () => new Promise((resolve) => (enter = () => show(document.body).then(resolve)));
  const control = new FullScreenControl(true, true);
  const leaveScreen = control.enable();
  control.enterFullScreenMode();
  leaveScreen();
  enter();
  await vi.waitFor(() => expect(element).toBe(null));
  expect(isPageTurned()).toBe(false);
});

it('outlives a refusal, and does nothing where the browser lacks the mode', async () => {
  const control = new FullScreenControl(true);
  document.body.requestFullscreen = vi.fn(async () => Promise.reject(new TypeError('No gesture')));
  control.enable();
  control.enterFullScreenMode();
  await Promise.resolve();
  expect(control.getState()).toEqual({ enabled: true, fullScreenModeActive: false });

  const unable = new FullScreenControl(false);
  unable.enable();
  expect(unable.getState().enabled).toBe(false);
});

it.each([
  ['has the mode, but stays upright', true],
  ['lacks the mode', false],
])('turns the page of a phone whose browser %s, and back', async (_, isSupported) => {
  Object.assign(window, { innerWidth: 390, innerHeight: 844 });
  const control = new FullScreenControl(isSupported, true);
  const leaveScreen = control.enable();
  control.enterFullScreenMode();
  await vi.waitFor(() => expect(getScreenInfo().trueSize).toEqual({ width: 844, height: 390 }));
  expect(locateInPage({ clientX: 390, clientY: 100 })).toEqual({ x: 100, y: 0 });
  expect(control.getState().fullScreenModeActive).toBe(true);

  control.exitFullScreenMode();
  expect(getScreenInfo().trueSize).toEqual({ width: 390, height: 844 });
  expect(control.getState().fullScreenModeActive).toBe(false);

  // A browser takes its time.
  document.exitFullscreen = async () => {};
  control.enterFullScreenMode();
  await vi.waitFor(() => expect(isPageTurned()).toBe(true));
  leaveScreen();
  expect(isPageTurned()).toBe(false);
});
