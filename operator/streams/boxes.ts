export const BOX_HEADER_SIZE = 8;
/** Version and flags, with which the content of a full box starts. */
export const FULL_BOX_PREFIX_SIZE = 4;

/** The boxes of an MP4 file. Views, not copies: writing to a box changes the bytes that it lies in. */
export function* boxesIn(bytes: Buffer): Generator<Buffer> {
  for (let start = 0; start < bytes.length; ) {
    const size = bytes.readUInt32BE(start);
    if (size < BOX_HEADER_SIZE) throw new RangeError(`A box of ${size} bytes in a clip`);
    yield bytes.subarray(start, start + size);
    start += size;
  }
}

/** The first of the type; with more types, the box within it. */
export function getBox(bytes: Buffer, type: string, ...within: string[]): Buffer {
  const [next, ...rest] = within;
  for (const box of boxesIn(bytes)) {
    if (typeOf(box) === type) return next ? getBox(contentOf(box), next, ...rest) : box;
  }
  throw new RangeError(`No ${type} box in a clip`);
}

export function typeOf(box: Buffer): string {
  return box.toString('latin1', 4, BOX_HEADER_SIZE);
}

export function contentOf(box: Buffer): Buffer {
  return box.subarray(BOX_HEADER_SIZE);
}

export function makeBox(type: string, ...parts: Buffer[]): Buffer {
  const content = Buffer.concat(parts);
  return Buffer.concat([uint32(BOX_HEADER_SIZE + content.length), Buffer.from(type, 'latin1'), content]);
}

/** A copy in which the box at the end of the path is replaced, and those around it have their new sizes. */
export function replaceBox(bytes: Buffer, [type, ...within]: string[], replace: (box: Buffer) => Buffer): Buffer {
  const boxes = [...boxesIn(bytes)].map((box) => {
    if (typeOf(box) !== type) return box;
    return within.length === 0 ? replace(box) : makeBox(type, replaceBox(contentOf(box), within, replace));
  });
  return Buffer.concat(boxes);
}

export function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

export function uint16(value: number): Buffer {
  return uint32(value).subarray(2);
}
