// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { TAFocusReporter } from '../ui/kit/focus/TAFocusReporter';
import './AppContainer';

it('lets test automation see what is shown as focused', () => {
  const tile = document.createElement('div');
  TAFocusReporter.reportFocusByRef({ current: tile });
  expect(tile.dataset.staticallyFocused).toBe('true');
});
