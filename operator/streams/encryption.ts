import { createCipheriv, createHash } from 'node:crypto';
import {
  BOX_HEADER_SIZE,
  contentOf,
  FULL_BOX_PREFIX_SIZE,
  getBox,
  makeBox,
  replaceBox,
  typeOf,
  uint16,
  uint32,
} from './boxes';

export interface ContentKey {
  readonly id: Buffer;
  readonly value: Buffer;
}

const IV_SIZE = 8;
const NO_FLAGS = uint32(0);
const WITH_SUBSAMPLES = uint32(2);
/** The system that names keys for any key system to read. */
const COMMON_SYSTEM_ID = Buffer.from('1077efecc0b24d02ace33c1e52e2fb4b', 'hex');

const NAL_LENGTH_SIZE = 4;
/** A decoder reads the header of a slice before it has the key. */
const CLEAR_SLICE_BYTES = 48;
const CIPHER_BLOCK_SIZE = 16;

/** The content of a "trun" box: flags, number of samples, offset of their data, then what the flags announce. */
const RUN = { count: 4, dataOffset: 8, fields: 12 };
const RUN_HAS = { firstFlags: 0x4, duration: 0x100, size: 0x200, flags: 0x400, timeOffset: 0x800 };

/** What a player makes its licence request of. */
export function protectionHeader(keyId: Buffer): Buffer {
  return makeBox('pssh', Buffer.from([1, 0, 0, 0]), COMMON_SYSTEM_ID, uint32(1), keyId, uint32(0));
}

/** Declares the one track as encrypted by the common scheme "cenc". */
export function encryptInit(init: Buffer, keyId: Buffer): Buffer {
  return replaceBox(init, ['moov', 'trak', 'mdia', 'minf', 'stbl', 'stsd'], (descriptions) => {
    const prefix = contentOf(descriptions).subarray(0, FULL_BOX_PREFIX_SIZE + 4);
    const entry = contentOf(descriptions).subarray(prefix.length);
    const protection = makeBox(
      'sinf',
      makeBox('frma', Buffer.from(typeOf(entry))),
      makeBox('schm', NO_FLAGS, Buffer.from('cenc'), uint32(0x10000)),
      makeBox('schi', makeBox('tenc', NO_FLAGS, Buffer.from([0, 0, 1, IV_SIZE]), keyId)),
    );
    return makeBox('stsd', prefix, makeBox(typeOf(entry) === 'avc1' ? 'encv' : 'enca', contentOf(entry), protection));
  });
}

export function encryptSegment(clear: Buffer, key: ContentKey, kind: 'video' | 'sound'): Buffer {
  const segment = Buffer.from(clear);
  const header = getBox(segment, 'moof');
  const run = contentOf(getBox(segment, 'moof', 'traf', 'trun'));
  // The header differs for each segment of each track, so no counter is used twice with one key.
  const firstIv = createHash('sha256').update(header).digest().readBigUInt64BE() >> 1n;

  const entries = samplesOf(segment, run).map((sample, index) => {
    const counter = Buffer.alloc(CIPHER_BLOCK_SIZE);
    counter.writeBigUInt64BE(firstIv + BigInt(index));
    const cipher = createCipheriv('aes-128-ctr', key.value, counter);
    const parts = kind === 'video' ? partsOfPicture(sample) : [{ clearBytes: 0, secret: sample }];
    for (const { secret } of parts) cipher.update(secret).copy(secret);
    const sizes = parts.flatMap(({ clearBytes, secret }) => [uint16(clearBytes), uint32(secret.length)]);
    return Buffer.concat([counter.subarray(0, IV_SIZE), ...(kind === 'video' ? [uint16(parts.length), ...sizes] : [])]);
  });

  const count = uint32(entries.length);
  const firstEntryOffset = header.length + BOX_HEADER_SIZE + FULL_BOX_PREFIX_SIZE + count.length;
  const added = Buffer.concat([
    makeBox('senc', kind === 'video' ? WITH_SUBSAMPLES : NO_FLAGS, count, ...entries),
    makeBox('saiz', NO_FLAGS, Buffer.from([0]), count, Buffer.from(entries.map(({ length }) => length))),
    makeBox('saio', NO_FLAGS, uint32(1), uint32(firstEntryOffset)),
  ]);
  run.writeUInt32BE(run.readUInt32BE(RUN.dataOffset) + added.length, RUN.dataOffset);
  return replaceBox(segment, ['moof', 'traf'], (track) => makeBox('traf', contentOf(track), added));
}

function samplesOf(segment: Buffer, run: Buffer): Buffer[] {
  const flags = run.readUInt32BE();
  if (!(flags & RUN_HAS.size)) throw new RangeError('A fragment must give the size of each sample');
  const bytesOf = (...fields: number[]) => 4 * fields.filter((field) => flags & field).length;
  const firstSizeAt = RUN.fields + bytesOf(RUN_HAS.firstFlags, RUN_HAS.duration);
  const stride = bytesOf(RUN_HAS.duration, RUN_HAS.size, RUN_HAS.flags, RUN_HAS.timeOffset);

  let end = run.readUInt32BE(RUN.dataOffset);
  return Array.from({ length: run.readUInt32BE(RUN.count) }, (_, index) => {
    const start = end;
    end += run.readUInt32BE(firstSizeAt + index * stride);
    return segment.subarray(start, end);
  });
}

/** Of each unit of the picture, only the data of a slice is secret, in whole blocks. */
function partsOfPicture(sample: Buffer): { clearBytes: number; secret: Buffer }[] {
  const parts = [];
  for (let start = 0; start < sample.length; ) {
    const size = NAL_LENGTH_SIZE + sample.readUInt32BE(start);
    const isSlice = (sample.readUInt8(start + NAL_LENGTH_SIZE) & 0x1f) <= 5;
    const blocks = isSlice ? Math.max(0, Math.floor((size - CLEAR_SLICE_BYTES) / CIPHER_BLOCK_SIZE)) : 0;
    const clearBytes = size - blocks * CIPHER_BLOCK_SIZE;
    parts.push({ clearBytes, secret: sample.subarray(start + clearBytes, start + size) });
    start += size;
  }
  return parts;
}
