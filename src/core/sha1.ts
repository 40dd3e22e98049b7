// The browser's own digests are asynchronous, and absent on a plain-http origin. The published libraries for this cost
// each start ten times as much code, because they are made for many algorithms and for long messages.

const BLOCK_BYTES = 64;

type State = readonly [number, number, number, number, number];

const START: State = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0];

/** The 80 words into which a block is stretched. */
const words = new Int32Array(80);

const wordAt = (index: number) => words[index] ?? 0;

const rotate = (word: number, bits: number) => (word << bits) | (word >>> (32 - bits));

/** It runs for each picture that is shown, most often before the browser has compiled it: hence without destructuring. */
function mixBlock(state: State, block: DataView, offset: number): State {
  let a = state[0];
  let b = state[1];
  let c = state[2];
  let d = state[3];
  let e = state[4];
  for (let index = 0; index < 80; index++) {
    const word =
      index < 16
        ? block.getInt32(offset + 4 * index)
        : rotate(wordAt(index - 3) ^ wordAt(index - 8) ^ wordAt(index - 14) ^ wordAt(index - 16), 1);
    words[index] = word;
    let mixed: number;
    if (index < 20) mixed = ((b & c) | (~b & d)) + 0x5a827999;
    else if (index < 40) mixed = (b ^ c ^ d) + 0x6ed9eba1;
    else if (index < 60) mixed = ((b & c) | (b & d) | (c & d)) + 0x8f1bbcdc;
    else mixed = (b ^ c ^ d) + 0xca62c1d6;
    const next = (rotate(a, 5) + mixed + e + word) | 0;
    e = d;
    d = c;
    c = rotate(b, 30);
    b = a;
    a = next;
  }
  return [(state[0] + a) | 0, (state[1] + b) | 0, (state[2] + c) | 0, (state[3] + d) | 0, (state[4] + e) | 0];
}

/** `state` has mixed in one block already, unless it is the start. */
function digest(message: Uint8Array, state = START): Uint8Array {
  const paddedBytes = (((message.length + 8) >> 6) + 1) * BLOCK_BYTES;
  const padded = new Uint8Array(paddedBytes);
  padded.set(message);
  padded[message.length] = 0x80;
  const view = new DataView(padded.buffer);
  view.setUint32(paddedBytes - 4, 8 * (message.length + (state === START ? 0 : BLOCK_BYTES)));
  let mixed = state;
  for (let offset = 0; offset < paddedBytes; offset += BLOCK_BYTES) mixed = mixBlock(mixed, view, offset);
  const result = new DataView(new ArrayBuffer(20));
  mixed.forEach((word, index) => {
    result.setInt32(4 * index, word);
  });
  return new Uint8Array(result.buffer);
}

const toBytes = (text: string) => new TextEncoder().encode(text);

export function sha1Hex(text: string): string {
  return Array.from(digest(toBytes(text)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Signs texts with one key, which is read once: that is a third of the work for a short text. */
export function createHmacSha1(key: string): (text: string) => Uint8Array {
  const keyBytes = toBytes(key);
  const shortKey = keyBytes.length > BLOCK_BYTES ? digest(keyBytes) : keyBytes;
  const mixKey = (pad: number) => {
    const block = Uint8Array.from({ length: BLOCK_BYTES }, (_, index) => (shortKey[index] ?? 0) ^ pad);
    return mixBlock(START, new DataView(block.buffer), 0);
  };
  const [inner, outer] = [mixKey(0x36), mixKey(0x5c)];
  return (text) => digest(digest(toBytes(text), inner), outer);
}
