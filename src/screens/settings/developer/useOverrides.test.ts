// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { delay } from '../../../core/timers';
import { act, renderHook } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { useOverrides } from './useOverrides';

it('keeps both of two quick changes, and tells what waits for the next start', async () => {
  let stored: object | undefined;
  const configuration = {
    getConfig: () => ({ UI: { HelpURL: '', Limits: { Films: 10, Series: 20 } } }),
    async getDevConfig() {
      const found = stored;
      await delay(1);
      return found;
    },
    async saveDevConfig(layer: object) {
      await delay(1);
      stored = layer;
    },
  };
  bindServices({ configuration });
  const { result } = renderHook(useOverrides);
  const listPending = () => result.current.values.filter(({ isPending }) => isPending).map(({ name }) => name);

  const { override, restore } = result.current;
  await act(() => Promise.all([override(['UI', 'Limits', 'Films'], 3), override(['UI', 'Limits', 'Series'], 20)]));
  expect(stored).toEqual({ UI: { Limits: { Films: 3, Series: 20 } } });
  expect(listPending(), 'the other is in force already').toEqual(['UI.Limits.Films']);

  await act(() => restore(['UI', 'Limits', 'Series']));
  expect(listPending()).toEqual(['UI.Limits.Films', 'UI.Limits.Series']);
  expect(stored).toEqual({ UI: { Limits: { Films: 3 } } });
});
