// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import type { MW } from '../../../app/MW';
import { boProxy } from '../../../backoffice/core/boProxy';
import { EventEmitter } from '../../../core/EventEmitter';
import { SECOND_MS } from '../../../core/time';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import type { InactivityEvents } from '../../../services/inactivity/inactivityEvents';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { renderWithModals } from '../../../testing/modalStage';
import { act, advance, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { ScreenFocusContext } from '../../foundation/navigation/useIsScreenFocused';
import { InactivityPopup } from './InactivityPopup';

const { Active, SuspectedInactive, Inactive } = UserInactivityState;

it('counts down from the full time whenever the viewer is suspected, on the screen in front', async () => {
  vi.useFakeTimers();
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  const monitor = Object.assign(new EventEmitter<InactivityEvents>(), { reactionTimeoutInSeconds: 125 });
  bindServices({ inactivityMonitor: monitor as unknown as MW['inactivityMonitor'] });
  const reported = vi.spyOn(boProxy.reporter, 'notifyUIEvent');
  const draw = (isFocused: boolean) => (
    <ScreenFocusContext value={isFocused}>
      <InactivityPopup />
    </ScreenFocusContext>
  );
  const notify = (state: UserInactivityState) => act(() => monitor.notify(state));
  const readTime = () => screen.queryByTestId('inactivity_time')?.textContent.match(/\d+/g)?.join(':');
  const { rerender } = renderWithModals(draw(true));

  notify(SuspectedInactive);
  expect(readTime()).toBe('02:05');
  await advance(64 * SECOND_MS);
  expect(readTime()).toBe('01:01');
  notify(Active);
  expect(readTime()).toBeUndefined();

  notify(SuspectedInactive);
  expect(readTime()).toBe('02:05');
  notify(Inactive);
  expect(readTime()).toBeUndefined();

  notify(SuspectedInactive);
  rerender(draw(false));
  expect(readTime()).toBeUndefined();
  notify(SuspectedInactive);
  expect(readTime()).toBeUndefined();
  expect(reported.mock.calls.map(([event]) => String(event).replace('inactivityPopup', ''))).toEqual([
    'Appeared',
    'Dismissed',
    'Appeared',
    'Disappeared',
    'Appeared',
  ]);
});
