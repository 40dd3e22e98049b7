/** The values leave the device in usage reports: never change one. A digit's value is its number. */
export enum NativeActions {
  Num0 = 0,
  Num1 = 1,
  Num2 = 2,
  Num3 = 3,
  Num4 = 4,
  Num5 = 5,
  Num6 = 6,
  Num7 = 7,
  Num8 = 8,
  Num9 = 9,
  Up = 'up',
  Down = 'down',
  Left = 'left',
  Right = 'right',
  Ok = 'ok',
  Back = 'back',
  /** Also the remote control's "channel up". */
  PageUp = 'page_up',
  /** Also the remote control's "channel down". */
  PageDown = 'page_down',
  Backspace = 'backspace',
  Info = 'info',
  Record = 'record',
  Play = 'play',
  Pause = 'pause',
  PlayPause = 'play_pause',
  Stop = 'stop',
  FastForward = 'fast_forward',
  Rewind = 'rewind',
  SkipForward = 'skip_forward',
  SkipBackward = 'skip_backward',
  Restart = 'restart',
  ShowSubAudioMenu = 'show_sub_audio_menu',
  ToggleCC = 'toggle_cc',
  SwitchAudioTrack = 'switch_audio_track',
  EndPlayback = 'end_playback',
  FullScreen = 'full_screen',
  OpenHome = 'open_home',
  OpenInitialScreen = 'open_initial_screen',
  OpenGuide = 'open_guide',
  OpenRecordings = 'open_recordings',
  CloseKeyboard = 'close_keyboard',
}

export enum Direction {
  Up = 'up',
  Down = 'down',
  Left = 'left',
  Right = 'right',
}

export enum KeyState {
  KeyDown = 'down',
  KeyUp = 'up',
  KeyLongPress = 'long_press',
}

/** Arrows act when pressed, and again with each repeat. */
export const defaultNavigationKeyState = KeyState.KeyDown;

/** The name under which the emitter delivers every action. */
export const NativeActionEvent = 'NativeActionEvent';
/** The same, before any other listener hears of it. */
export const NativeActionCaptureEvent = 'NativeActionCaptureEvent';

export interface NativeActionEvent {
  readonly action: NativeActions;
  /** A command of the platform has no phases. */
  readonly keyState?: KeyState;
  /** The key is being held. A move that follows from it should skip its transition. */
  readonly isRepeat: boolean;
}

/** True once for each press: at the key's release, or for a command. */
export function isPress({ keyState = KeyState.KeyUp }: NativeActionEvent): boolean {
  return keyState === KeyState.KeyUp;
}

export function reverseHorizontalDirection(direction: Direction): Direction {
  if (direction === Direction.Left) return Direction.Right;
  return direction === Direction.Right ? Direction.Left : direction;
}
