/** Can't occur inside a picture: JPEG follows each 0xff of its data with a zero. */
const START_OF_IMAGE = Buffer.from([0xff, 0xd8, 0xff]);

/** Picks from JPEG files that stand one after the other, and starts again after the last. */
export function loopedSheet(file: Buffer, number: number): Buffer {
  const starts: number[] = [];
  for (let at = file.indexOf(START_OF_IMAGE); at >= 0; at = file.indexOf(START_OF_IMAGE, at + 1)) starts.push(at);
  const index = number % starts.length;
  return file.subarray(starts[index], starts[index + 1]);
}
