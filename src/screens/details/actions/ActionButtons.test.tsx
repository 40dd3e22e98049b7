// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { DAY_MS, SECOND_MS } from '../../../core/time';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import { act, advance, render, screen } from '../../../testing/render';
import { FocusLayerManager } from '../../../ui/kit/focus/FocusParent';
import { ActionButtons } from './ActionButtons';
import type { DetailsAction } from './DetailsAction';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));

const drawButtons = (actions: readonly DetailsAction[]) => (
  <FocusLayerManager>
    <ActionButtons actions={actions} />
  </FocusLayerManager>
);
const drawKeys = (keys: string) => drawButtons(keys.split(' ').map((key) => ({ key, text: key, onPress() {} })));
const getFocusedId = () => document.querySelector<HTMLElement>('[data-focused="true"]')?.dataset.testid;

it.each([
  ['a live event starts', 'watchList', 'watch watchList', 'watchList'],
  ['a film was begun', 'watch watchList', 'watch restart watchList', 'watch'],
  ['a film was bought', 'buy watchList', 'watch watchList', 'watch'],
])('has the focus in the right place when %s', async (_, before, after, focused) => {
  const { rerender } = render(drawKeys(before));
  await act(async () => screen.getByTestId(`button_${before.split(' ')[0]}`).focus());
  rerender(drawKeys(after));
  await act(async () => {});
  expect(getFocusedId()).toBe(`button_${focused}`);
});

it('counts down to what is still to come, and then lets it be watched', async () => {
  vi.useFakeTimers();
  const waitsUntil = new Date(Date.now() + 2.5 * DAY_MS);
  render(drawButtons([{ key: 'live', text: 'Watch now', waitsUntil, onPress() {} }]));
  const button = screen.getByTestId('button_live');
  expect(button.textContent).toBe('Starts in 3 days');
  vi.setSystemTime(waitsUntil.getTime() - 11 * SECOND_MS);
  await advance(SECOND_MS);
  expect(button.textContent).toBe('Starts in 10 s');
  expect(button.getAttribute('aria-disabled')).toBe('true');
  vi.setSystemTime(waitsUntil);
  await advance(SECOND_MS);
  expect(button.textContent).toBe('Watch now');
  expect(button.getAttribute('aria-disabled')).toBe('false');
});
