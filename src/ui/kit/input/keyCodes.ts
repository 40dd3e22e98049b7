import { NativeActions } from './nativeActions';

export const BACKSPACE = 8;
const DELETE = 46;
const LETTER_F = 70;
const DIGIT_0 = 48;
const NUMBER_PAD_0 = 96;

/** By key code, because televisions give their own keys no name. Those above 10000 are Tizen's. */
const KEYS: readonly (readonly [NativeActions, ...keyCodes: number[]])[] = [
  [NativeActions.Left, 37],
  [NativeActions.Up, 38],
  [NativeActions.Right, 39],
  [NativeActions.Down, 40],
  [NativeActions.Ok, 13],
  // Backspace is also the Back key of Vidaa; 461 is that of webOS.
  [NativeActions.Back, 27, BACKSPACE, 461, 10009],
  [NativeActions.Backspace, DELETE],
  [NativeActions.PageUp, 33, 427],
  [NativeActions.PageDown, 34, 428],
  [NativeActions.Info, 457],
  [NativeActions.Record, 416],
  [NativeActions.Play, 415],
  [NativeActions.Pause, 19],
  [NativeActions.PlayPause, 179, 10252],
  [NativeActions.Stop, 178, 413],
  [NativeActions.FastForward, 228, 417],
  [NativeActions.Rewind, 227, 412],
  [NativeActions.SkipForward, 176, 10233],
  [NativeActions.SkipBackward, 177, 10232],
  [NativeActions.ToggleCC, 460, 10221],
  [NativeActions.SwitchAudioTrack, 10195],
  [NativeActions.FullScreen, LETTER_F],
  [NativeActions.OpenGuide, 458],
  // "Done" and "Cancel" of the on-screen keyboard.
  [NativeActions.CloseKeyboard, 65376, 65385],
];

const ACTIONS = new Map(KEYS.flatMap(([action, ...keyCodes]) => keyCodes.map((code) => [code, action] as const)));

/** Set-top boxes know these by their standard names, and may give them no code, or one of their own. */
const NAMES: Readonly<Record<string, NativeActions>> = {
  MediaPlay: NativeActions.Play,
  MediaPause: NativeActions.Pause,
  MediaPlayPause: NativeActions.PlayPause,
  MediaStop: NativeActions.Stop,
  MediaFastForward: NativeActions.FastForward,
  MediaRewind: NativeActions.Rewind,
  MediaSkipForward: NativeActions.SkipForward,
  MediaSkipBackward: NativeActions.SkipBackward,
  MediaRecord: NativeActions.Record,
  ChannelUp: NativeActions.PageUp,
  ChannelDown: NativeActions.PageDown,
  ClosedCaptionToggle: NativeActions.ToggleCC,
  Subtitle: NativeActions.ToggleCC,
  MediaAudioTrack: NativeActions.SwitchAudioTrack,
  Info: NativeActions.Info,
  Guide: NativeActions.OpenGuide,
  DVR: NativeActions.OpenRecordings,
};

function findDigit(keyCode: number): NativeActions | undefined {
  const digit = keyCode - (keyCode < NUMBER_PAD_0 ? DIGIT_0 : NUMBER_PAD_0);
  return digit >= 0 && digit <= 9 ? digit : undefined;
}

export function findAction({ keyCode, key }: Pick<KeyboardEvent, 'keyCode' | 'key'>): NativeActions | undefined {
  return ACTIONS.get(keyCode) ?? findDigit(keyCode) ?? NAMES[key];
}

/** The keys that a text field needs for itself; 13, 37 and 39 are Enter, Left and Right. */
export function isEditingKey(keyCode: number): boolean {
  return [BACKSPACE, DELETE, LETTER_F, 13, 37, 39].includes(keyCode) || findDigit(keyCode) !== undefined;
}
