/*
 * Checks how key events become native actions, without a browser. A real emitter is joined to the
 * key handler, and whatever it emits is written down as short texts in order. Frames and the state
 * of text fields are in the hands of each test, which can thus press keys before, between and
 * after frames.
 */
import { expect, test } from 'vitest';
import { NativeActionEmitter } from './nativeActionEmitter';
import { NativeActions } from './nativeActions';
import { RemoteKeys } from './RemoteKeys';

const [BACKSPACE, ENTER, ESCAPE, LEFT, RIGHT, DOWN] = [8, 13, 27, 37, 39, 40];

function createRemote() {
  const heard: string[] = [];
  const frames: (() => void)[] = [];
  const page = { isEditing: false, hasLines: false };
  const emitter = new NativeActionEmitter();
  emitter.on('NativeActionEvent', ({ action, keyState, isRepeat }) => {
    // A repeat is written in place of the key state: `right repeat`, although the key is down.
    heard.push(`${action} ${isRepeat ? 'repeat' : keyState}`);
  });
  const keys = new RemoteKeys(emitter, {
    requestFrame: (callback) => frames.push(callback),
    isEditingText: () => page.isEditing,
    isEditingLines: () => page.hasLines,
  });
  const plain = {
    key: '',
    repeat: false,
    altKey: false,
    ctrlKey: false,
    metaKey: false,
    preventDefault() {},
    stopPropagation() {},
  };
  const down = (keyCode: number, more = {}) => keys.onKeyDown({ ...plain, keyCode, ...more });
  const up = (keyCode: number, more = {}) => keys.onKeyUp({ ...plain, keyCode, ...more });
  return {
    emitter,
    heard,
    page,
    down,
    up,
    press(keyCode: number, more = {}) {
      down(keyCode, more);
      up(keyCode, more);
    },
    // The list is emptied before the callbacks run, so a frame requested by one of them waits for
    // the next call.
    drawFrame() {
      for (const callback of frames.splice(0)) callback();
    },
  };
}

// Where the event does not mark the repeat, the handler knows it from the key still being held.
test.each([true, false])('a held key moves once a frame (the engine marks repeats: %s)', (repeat) => {
  const { heard, down, up, drawFrame } = createRemote();
  down(RIGHT);
  // Dropped, because the frame requested by the first press is still pending. Of the two repeats
  // after the frame, the first passes and the second is dropped, while the release waits for no
  // frame.
  down(RIGHT, { repeat });
  drawFrame();
  down(RIGHT, { repeat });
  down(RIGHT, { repeat });
  up(RIGHT);
  drawFrame();
  expect(heard).toEqual(['right down', 'right repeat', 'right up']);
});

test('separate presses are never dropped, however slow the frame', () => {
  const { heard, press } = createRemote();
  // No frame is drawn in this test: the release ends the hold, so the second press is no repeat
  // and passes all the same.
  press(RIGHT);
  press(RIGHT);
  expect(heard).toEqual(['right down', 'right up', 'right down', 'right up']);
});

test.each([ESCAPE, BACKSPACE, 461, 10009])('key %i is Back', (keyCode) => {
  const { heard, press } = createRemote();
  press(keyCode);
  expect(heard).toEqual(['back down', 'back up']);
});

test('a text field keeps its editing keys, and the browser its shortcuts', () => {
  const { heard, page, press } = createRemote();
  // The handler leaves the press alone before noting the key as held, so its release is ignored as
  // well.
  press(LEFT, { altKey: true });
  page.isEditing = true;
  // Down alone gets through, as a field of one line has no use for it.
  for (const keyCode of [BACKSPACE, LEFT, RIGHT, ENTER, 49, 70, DOWN]) press(keyCode);
  expect(heard).toEqual(['down down', 'down up']);
  page.hasLines = true;
  press(DOWN);
  expect(heard).toHaveLength(2);
});

test('the Enter that ends the editing presses nothing, even when it is held', () => {
  const { heard, page, down, up } = createRemote();
  page.isEditing = true;
  down(ENTER);
  page.isEditing = false;
  // The mark on the event keeps the key from being noted as held, so although this repeat may be
  // heard, the release finds no press to belong to.
  down(ENTER, { repeat: true });
  up(ENTER);
  expect(heard).not.toContain('ok up');
});

test('digits of both rows are their numbers', () => {
  const { heard, down } = createRemote();
  // The codes are the ends of both ranges, 48 to 57 and 96 to 105, and the first one past each,
  // which must give nothing.
  for (const keyCode of [48, 57, 96, 105, 58, 106]) down(keyCode);
  expect(heard).toEqual(['0 down', '9 down', '0 down', '9 down']);
});

test('Backspace deletes for a listener, and its release is no Back when that has gone meanwhile', () => {
  const { emitter, heard, down, up } = createRemote();
  // The listener is gone after the press, so the release has to use the action stored for the held
  // key instead of looking it up again.
  emitter.once(NativeActions.Backspace, () => {});
  down(BACKSPACE);
  up(BACKSPACE);
  expect(heard).toEqual(['backspace down', 'backspace up']);
});

test('keys without a code are told apart by their names', () => {
  const { heard, down, press } = createRemote();
  // With a code of 0 the name identifies the held key; otherwise the second of these would pass
  // for a repeat of the first.
  for (const key of ['Guide', 'Info', 'Subtitle', 'MediaAudioTrack']) down(0, { key });
  press(0, { key: 'MediaRewind' });
  press(0, { key: 'AVRInput' });
  expect(heard).toEqual([
    'open_guide down',
    'info down',
    'toggle_cc down',
    'switch_audio_track down',
    'rewind down',
    'rewind up',
  ]);
});
