import { sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';

/** With which a set-top box of the operator proves the seed that it was given. `seed` is hexadecimal. */
export function generateAuthHash(dateTime: string, deviceId: string, seed: string): string {
  const dated = sha512(concatBytes(utf8ToBytes(dateTime), hexToBytes(seed)));
  return bytesToHex(sha512(concatBytes(utf8ToBytes(deviceId), dated)));
}
