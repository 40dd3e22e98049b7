// @vitest-environment jsdom
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { act, advance, fireEvent, render, screen } from '../../../testing/render';
import { FocusLayerManager } from '../focus/FocusParent';
import { BackLayer } from '../input/BackLayer';
import { connectRemoteInput } from '../input/connectRemoteInput';
import { KeyboardEventType, keyboardApi } from '../input/keyboardApi';
import { ZorvanBackHandler } from '../input/ZorvanBackHandler';
import type { ChangeTextEventMap } from './ChangeTextEvents';
import { ChangeTextEvents } from './ChangeTextEvents';
import { FocusableTextInput } from './FocusableTextInput';
import type { FocusableTextInputProps } from './textInputProps';

const { flags, system } = vi.hoisted(() => ({
  flags: {} as Record<string, unknown>,
  system: { version: undefined as number | undefined },
}));
vi.mock('../../../platform/flags', async (original) => Object.assign(flags, await original<object>()));
vi.mock('../../../platform/deviceInfo', () => ({ deviceInfo: { getSystemVersionNumber: () => system.version } }));

const KEYS = { ok: 13, back: 27, down: 40, done: 65376 };
const TELEVISION = {
  isTV: true,
  isMobile: false,
  isDesktopBrowser: false,
  isWeb: true,
  isTizen: false,
  isWebOS: false,
  isVidaa: false,
  isAndroid: false,
};

function press(keyCode: number): void {
  fireEvent.keyDown(window, { keyCode });
  fireEvent.keyUp(window, { keyCode });
}

function typeKey(key: string, keyCode: number): void {
  fireEvent.keyDown(document.activeElement ?? window, { key, keyCode });
}

async function mount(props: FocusableTextInputProps = {}, device: Partial<typeof TELEVISION> = {}) {
  vi.useFakeTimers();
  Object.assign(flags, TELEVISION, device);
  onTestFinished(connectRemoteInput());
  const calls: string[] = [];
  const draw = (more?: FocusableTextInputProps) => (
    <FocusLayerManager>
      <FocusableTextInput
        onFocus={() => calls.push('focus')}
        onBlur={() => calls.push('blur')}
        onChangeText={(text) => calls.push(`change ${text}`)}
        onSubmitEditing={(text) => calls.push(`submit ${text}`)}
        {...props}
        {...more}
      />
    </FocusLayerManager>
  );
  const { rerender } = render(draw());
  await advance(50);
  const input = screen.getByTestId<HTMLInputElement>('text_input');
  return {
    input,
    takeCalls: () => calls.splice(0),
    isEditing: () => document.activeElement === input,
    type: (value: string) => fireEvent.change(input, { target: { value } }),
    submit: () => fireEvent.keyDown(input, { key: 'Enter', keyCode: KEYS.ok }),
    update: (more: FocusableTextInputProps) => rerender(draw(more)),
  };
}

describe('the text', () => {
  test('is reported at the mount, and follows the emitter', async () => {
    const emitter = new EventEmitter<ChangeTextEventMap>();
    const field = await mount({ initialValue: 'abc', changeTextEventEmitter: emitter });
    expect(field.input.value).toBe('abc');
    act(() => emitter.notify(ChangeTextEvents.Change, 'news'));
    expect(field.input.value).toBe('news');
    act(() => emitter.notify(ChangeTextEvents.Clear));
    expect(field.input.value).toBe('');
    expect(field.takeCalls().filter((call) => call !== 'focus')).toEqual(['change abc', 'change news']);
  });

  test('follows a given value silently, and an edit that the owner refuses is undone', async () => {
    const field = await mount({ inputProps: { value: '19' } });
    field.update({ inputProps: { value: '198' } });
    expect(field.takeCalls()).toEqual(['focus']);
    field.type('198x');
    expect(field.input.value).toBe('198');
  });

  test('has no spaces around an address', async () => {
    const field = await mount({ inputProps: { type: 'email' } });
    field.takeCalls();
    field.type('viewer@example.org ');
    expect(field.takeCalls()).toEqual(['change viewer@example.org']);
  });

  test('is cleaned when the editing ends', async () => {
    const field = await mount({ autoFocus: true, onBlurTextProcessor: (text) => text.trim() });
    field.type(' free ');
    field.takeCalls();
    press(KEYS.back);
    expect(field.input.value).toBe('free');
    expect(field.takeCalls()).toEqual(['change free', 'blur']);
  });
});

test.each([
  { how: 'OK', act: () => press(KEYS.ok) },
  { how: 'a letter', act: () => typeKey('d', 68) },
  { how: 'the letter of a hot key', act: () => typeKey('f', 70) },
  { how: 'a digit', act: () => typeKey('4', 52) },
])('a desktop browser edits only after $how, so that the arrows pass through a form', async ({ act: begin }) => {
  const field = await mount({}, { isTV: false, isDesktopBrowser: true });
  press(KEYS.down);
  expect(field.isEditing()).toBe(false);
  begin();
  expect(field.isEditing()).toBe(true);
});

describe('the end of editing', () => {
  test('returns the focus without the keyboard, and only then delivers the last submit', async () => {
    const field = await mount({ enterEditModeOnFocus: true, delaySubmitEditing: true });
    expect(field.isEditing()).toBe(true);
    field.submit();
    field.type('b');
    field.submit();
    await advance(100);
    expect(field.isEditing()).toBe(false);
    expect(field.takeCalls()).toEqual(['focus', 'change b', 'blur', 'focus', 'submit b']);
  });

  test.each([
    ['by its flag', { isComposing: true }],
    ['by its code', { keyCode: 229 }],
  ])('does not come by an Enter that chooses among suggestions, known %s', async (_title, sign) => {
    const field = await mount({ enterEditModeOnFocus: true });
    fireEvent.keyDown(field.input, { key: 'Enter', ...sign });
    await advance(100);
    expect([field.isEditing(), field.takeCalls()]).toEqual([true, ['focus']]);
  });

  test('leaves the focus to a caller that captures it', async () => {
    const field = await mount({ enterEditModeOnFocus: true, onInputBlurCapture: () => true });
    press(KEYS.back);
    await advance(100);
    expect(field.takeCalls()).toEqual(['focus', 'blur']);
  });

  test.each([
    ['stays on a television', {}, 0],
    [
      'goes on to the screen on a phone, whose browser has closed the keyboard before',
      { isTV: false, isMobile: true },
      1,
    ],
  ])('by Back %s', async (_title, device, calls) => {
    const onScreen = vi.fn(() => true);
    onTestFinished(
      ZorvanBackHandler.addEventListener('hardwareBackPress', onScreen, { layer: BackLayer.Screen }).remove,
    );
    const field = await mount({ autoFocus: true }, device);
    expect(field.isEditing()).toBe(true);
    press(KEYS.back);
    await advance(100);
    expect(field.isEditing()).toBe(false);
    expect(onScreen).toHaveBeenCalledTimes(calls);
  });

  const hide = () => act(() => keyboardApi.notify(KeyboardEventType.DidHide));
  const androidTV = { isAndroid: true, isWeb: false };
  test.each([
    ['Tizen: Done closes', { isTizen: true }, () => press(KEYS.done), false],
    ['Tizen: Back closes', { isTizen: true }, () => press(KEYS.back), false],
    ['webOS: Down closes', { isWebOS: true }, () => press(KEYS.down), false],
    ['webOS: the keyboard hides', { isWebOS: true }, hide, false],
    ['webOS: Done is not its key', { isWebOS: true }, () => press(KEYS.done), true],
    ['Android TV: the keyboard hides', androidTV, hide, false],
  ])('%s', async (_title, device, close, staysOpen) => {
    const field = await mount({}, device);
    expect(field.isEditing()).toBe(false);
    press(KEYS.ok);
    expect(keyboardApi.isInputFocused()).toBe(true);
    close();
    await advance(100);
    expect(field.isEditing()).toBe(staysOpen);
    expect(keyboardApi.isInputFocused()).toBe(staysOpen);
  });
});

describe('Vidaa', () => {
  test.each([
    [6, ['change a', 'blur', 'submit a']],
    [7, ['change a']],
    [undefined, ['change a']],
  ])('a change on version %s', async (version, calls) => {
    system.version = version;
    const field = await mount({ delaySubmitEditing: true }, { isVidaa: true });
    press(KEYS.ok);
    field.takeCalls();
    field.type('a');
    expect(field.takeCalls()).toEqual(calls);
  });

  test('version 5 ignores the blur that its keyboard causes, and Back still ends the editing', async () => {
    system.version = 5;
    const field = await mount({}, { isVidaa: true });
    press(KEYS.ok);
    act(() => field.input.blur());
    expect(field.takeCalls()).toEqual(['focus']);
    press(KEYS.back);
    expect(field.takeCalls()).toEqual(['blur']);
  });
});
