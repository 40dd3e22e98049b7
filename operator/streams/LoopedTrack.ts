import { LOOP_S, SEGMENTS_PER_LOOP } from './tracks';

const BOX_HEADER_SIZE = 8;
/** Version and flags, with which the content of a full box starts. */
const FULL_BOX_PREFIX_SIZE = 4;

export interface LoopFormat {
  readonly timescale: number;
  /** Smaller segments are filled up with a box that players skip. */
  readonly leastSegmentBytes: number;
}

/** A fragmented MP4 file of one loop, told again and again on one timeline without a seam. */
export class LoopedTrack {
  readonly init: Buffer;
  private readonly fragments: Buffer[] = [];

  constructor(
    file: Buffer,
    private readonly format: LoopFormat,
  ) {
    this.init = file.subarray(0, endOf(file, getBox(file, 'moov')));
    for (const box of boxesIn(file)) {
      if (typeOf(box) !== 'moof') continue;
      const rest = file.subarray(box.byteOffset - file.byteOffset);
      this.fragments.push(rest.subarray(0, endOf(rest, getBox(rest, 'mdat'))));
    }
  }

  segment(number: number): Buffer {
    const fragment = this.fragments[number % SEGMENTS_PER_LOOP];
    if (!fragment) throw new RangeError(`The clip has ${this.fragments.length} fragments, not ${SEGMENTS_PER_LOOP}`);
    const segment = Buffer.concat([fragment, filler(this.format.leastSegmentBytes - fragment.length)]);
    const header = contentOf(getBox(segment, 'moof'));

    contentOf(getBox(header, 'mfhd')).writeUInt32BE(number + 1, FULL_BOX_PREFIX_SIZE);

    const decodeTime = contentOf(getBox(contentOf(getBox(header, 'traf')), 'tfdt'));
    if (decodeTime[0] !== 1) throw new RangeError('Times since the epoch need a clip with 64-bit decode times');
    // Shifted by whole loops, not set from the number: sound fragments are not all of one length.
    const shift = BigInt(Math.floor(number / SEGMENTS_PER_LOOP)) * BigInt(LOOP_S * this.format.timescale);
    decodeTime.writeBigUInt64BE(decodeTime.readBigUInt64BE(FULL_BOX_PREFIX_SIZE) + shift, FULL_BOX_PREFIX_SIZE);
    return segment;
  }
}

function filler(size: number): Buffer {
  if (size <= 0) return Buffer.alloc(0);
  const box = Buffer.alloc(Math.max(size, BOX_HEADER_SIZE));
  box.writeUInt32BE(box.length);
  box.write('free', 4, 'latin1');
  return box;
}

/** Views, not copies: writing to a box changes the bytes that it lies in. */
function* boxesIn(bytes: Buffer): Generator<Buffer> {
  for (let start = 0; start < bytes.length; ) {
    const size = bytes.readUInt32BE(start);
    if (size < BOX_HEADER_SIZE) throw new RangeError(`A box of ${size} bytes in a clip`);
    yield bytes.subarray(start, start + size);
    start += size;
  }
}

function getBox(bytes: Buffer, type: string): Buffer {
  for (const box of boxesIn(bytes)) if (typeOf(box) === type) return box;
  throw new RangeError(`No ${type} box in a clip`);
}

function typeOf(box: Buffer): string {
  return box.toString('latin1', 4, BOX_HEADER_SIZE);
}

function contentOf(box: Buffer): Buffer {
  return box.subarray(BOX_HEADER_SIZE);
}

function endOf(bytes: Buffer, box: Buffer): number {
  return box.byteOffset - bytes.byteOffset + box.length;
}
