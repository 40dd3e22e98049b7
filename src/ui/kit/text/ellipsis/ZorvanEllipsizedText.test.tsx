// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { Log } from '../../../../core/log';
import { advance, render } from '../../../../testing/render';
import type { TextMeasurer } from './TextMeasurer';
import { TextMeasurerContext, ZorvanEllipsizedText } from './ZorvanEllipsizedText';

const measurer: TextMeasurer = {
  async measureLine({ text, width }, index) {
    await new Promise((resolve) => setTimeout(resolve, 100));
    if (text.startsWith('Broken')) throw new Error('no measure');
    return { lineCount: Math.ceil(text.length / width), start: index * width, end: (index + 1) * width };
  },
};

it('shows the cut of the latest text only, and the whole text if it cannot be measured', async () => {
  vi.useFakeTimers();
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(12);
  const logError = vi.spyOn(Log, 'error').mockImplementation(() => {});
  const onReady = vi.fn();
  const draw = (text: string) => (
    <TextMeasurerContext value={measurer}>
      <ZorvanEllipsizedText numberOfLines={1} onReady={onReady}>
        {text}
      </ZorvanEllipsizedText>
    </TextMeasurerContext>
  );
  const { container, rerender } = render(draw('First'));
  rerender(draw('Broken, and overtaken'));
  await advance(550);
  rerender(draw(' Hello brave new world'));
  await advance(400);
  expect(container.textContent).toBe(' Hello brave new world');
  await advance(400);
  expect(container.textContent).toBe('Hello bra...');
  expect(onReady.mock.calls.flat()).toEqual([false, false, true]);
  expect(logError).not.toHaveBeenCalled();

  rerender(draw('Broken beyond all repair '));
  await advance(700);
  expect(container.textContent).toBe('Broken beyond all repair');
  expect(logError).toHaveBeenCalledOnce();
});
