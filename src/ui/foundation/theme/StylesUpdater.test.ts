// @vitest-environment jsdom
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest';
import type { Styling } from '../../../cms/Styling';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { act, renderHook } from '../../../testing/render';
import { FontStyle } from '../text/FontStyle';
import { fontManager, getFont } from '../text/fontManager';
import { StylesUpdater, useStyles } from './StylesUpdater';

const updater = new StylesUpdater(({ button, input }) => ({
  button: button.primary.background.focused,
  field: input.background.unfocused,
}));

let confirmations: unknown[];

function offer(styling: Styling['styling'], brand = 'first'): void {
  StylesUpdater.update({ brand, version: '5', revision: '1', images: {}, styling });
}

const withButton = (focused: string) => ({ button: { primary: { background: { focused } } } });

beforeEach(() => {
  confirmations = [];
  bindFakeMiddleware({ cms: { stylingApplied: async (...answer) => void confirmations.push(answer) } });
});

afterEach(() => StylesUpdater.reset());

test('a styling changes the colours that it names and those derived from them, until it is withdrawn', () => {
  const builtIn = updater.getStyles();
  expect(updater.getStyles()).toBe(builtIn);

  offer({ input: { background: { unfocused: '#102030' } }, button: '#f00', unknown: '#f00' });
  expect(updater.getStyles()).toEqual({ button: builtIn.button, field: 'rgba(16, 32, 48, 0.2)' });

  StylesUpdater.update(null);
  expect(updater.getStyles()).toEqual(builtIn);
  expect(confirmations).toEqual([
    ['1', true],
    [null, true],
  ]);
});

test('a mounted component follows each styling, and its withdrawal', () => {
  const { result } = renderHook(() => useStyles(updater).button);
  const builtIn = result.current;
  act(() => offer(withButton('#f00')));
  expect(result.current).toBe('#f00');
  act(() => StylesUpdater.update(null));
  expect(result.current).toBe(builtIn);
});

test("another brand's styling counts even with the same revision", () => {
  offer(withButton('#f00'));
  updater.getStyles();
  offer(withButton('#00f'), 'second');
  expect(updater.getStyles().button).toBe('#00f');
});

test('a styling with a broken colour is declined, and the colours stay', () => {
  offer(withButton('#f00'));
  offer(withButton('#12'), 'second');
  expect([updater.getStyles().button, confirmations.at(-1)]).toEqual(['#f00', ['1', false]]);
});

test('the styling in force is confirmed again, and rebuilds nothing', () => {
  offer(withButton('#f00'));
  const styles = updater.getStyles();
  offer(withButton('#f00'));
  expect(updater.getStyles()).toBe(styles);
  expect([StylesUpdater.baseStyleVersion, confirmations.length]).toEqual(['5|1', 2]);
});

test('a styling without colours still brings its background, until it is withdrawn', () => {
  const background = new StylesUpdater((_colors, images) => images.background);
  const images = { 'background-horizontal': 'wide.jpg', 'background-vertical': 'tall.jpg' };
  StylesUpdater.update({ brand: 'first', version: '5', revision: '1', images, styling: {} });
  expect(background.getStyles()).toBe('wide.jpg');
  StylesUpdater.reset();
  expect(background.getStyles()).toBeUndefined();
});

test('styles follow the font family', () => {
  const face = new StylesUpdater(() => getFont(FontStyle.Bold));
  expect(face.getStyles()).toContain('FiraSans-Bold');
  onTestFinished(() => void fontManager.setFontFamily('en'));
  fontManager.setFontFamily('he');
  expect(face.getStyles()).toContain('Rubik-Bold');
});
