// @vitest-environment jsdom
import { createRef } from 'react';
import { beforeAll, expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { act, render, screen } from '../../../testing/render';
import { focusManager } from '../../../ui/kit/focus/FocusManager';
import { FocusLayerManager } from '../../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { Interactive } from '../../../ui/kit/Interactive';
import { PlayerButton } from './PlayerButton';
import { PlayerButtonType } from './playerButtonConfigs';

beforeAll(() => void bindFakePlatform());

it('stays under the focus when it is no longer offered, does nothing, and goes when the viewer moves on', async () => {
  const onPress = vi.fn();
  const neighbour = createRef<InteractiveHandle>();
  const draw = (isOffered: boolean) => (
    <FocusLayerManager>
      <PlayerButton
        buttonType={PlayerButtonType.Restart}
        testID="restart"
        isOffered={isOffered}
        focusPriority={1}
        onPress={onPress}
      />
      <Interactive testID="neighbour" ref={neighbour} />
    </FocusLayerManager>
  );
  const { rerender } = render(draw(true));
  await act(async () => {});
  rerender(draw(false));
  await act(async () => focusManager.press());
  expect(screen.getByTestId('button_restart').dataset.focused).toBe('true');
  expect(onPress).not.toHaveBeenCalled();

  await act(async () => void neighbour.current?.forceFocus());
  expect(screen.queryByTestId('button_restart')).toBe(null);
  rerender(draw(true));
  expect(screen.getByTestId('neighbour').dataset.focused).toBe('true');
});

it('says how far a skip goes', async () => {
  const draw = (seconds: number) => (
    <FocusLayerManager>
      <PlayerButton buttonType={PlayerButtonType.SkipBack10} testID="skip" seconds={seconds} />
    </FocusLayerManager>
  );
  const { rerender } = render(draw(30));
  await act(async () => {});
  expect(screen.getByTestId('button_skip').textContent).toBe('30');
  // Its number is drawn.
  rerender(draw(10));
  expect(screen.getByTestId('button_skip').querySelector('[data-icon=icon_skip_back_10]')).toBeTruthy();
});

it('shows that its work is on the way, also without the focus', async () => {
  render(
    <FocusLayerManager>
      <PlayerButton buttonType={PlayerButtonType.Record} testID="record" isWorking />
      <Interactive testID="neighbour" focusPriority={1} />
    </FocusLayerManager>,
  );
  await act(async () => {});
  expect(screen.getByTestId('button_record').querySelector('[role=progressbar]')).toBeTruthy();
});
