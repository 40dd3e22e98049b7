import { BOX_HEADER_SIZE, boxesIn, contentOf, FULL_BOX_PREFIX_SIZE, getBox, makeBox, typeOf } from './boxes';
import { SEGMENT_S, SEGMENTS_PER_LOOP } from './tracks';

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

  /** A picture may be any fragment of the loop. Sound runs on without a gap only if they come in turn. */
  segment(number: number, fragmentIndex = number % SEGMENTS_PER_LOOP): Buffer {
    const fragment = this.fragments[fragmentIndex];
    if (!fragment) throw new RangeError(`The clip has ${this.fragments.length} fragments, not ${SEGMENTS_PER_LOOP}`);
    const segment = Buffer.concat([fragment, filler(this.format.leastSegmentBytes - fragment.length)]);
    const header = contentOf(getBox(segment, 'moof'));

    contentOf(getBox(header, 'mfhd')).writeUInt32BE(number + 1, FULL_BOX_PREFIX_SIZE);

    const decodeTime = contentOf(getBox(header, 'traf', 'tfdt'));
    if (decodeTime[0] !== 1) throw new RangeError('Times since the epoch need a clip with 64-bit decode times');
    // Shifted, not set from the number: sound fragments are not all of one length.
    const shift = BigInt(number - fragmentIndex) * BigInt(SEGMENT_S * this.format.timescale);
    decodeTime.writeBigUInt64BE(decodeTime.readBigUInt64BE(FULL_BOX_PREFIX_SIZE) + shift, FULL_BOX_PREFIX_SIZE);
    return segment;
  }
}

function filler(size: number): Buffer {
  if (size <= 0) return Buffer.alloc(0);
  return makeBox('free', Buffer.alloc(Math.max(0, size - BOX_HEADER_SIZE)));
}

function endOf(bytes: Buffer, box: Buffer): number {
  return box.byteOffset - bytes.byteOffset + box.length;
}
